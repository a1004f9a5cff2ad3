/*
 * Draws two presents as complete SVG strings: a trophy with a certificate at 800 by 600, and a
 * bouquet in upright format at 600 by 800. Both define their gradients first, fill the background
 * from them and then stack shapes from back to front. The trophy scene follows from its table and
 * words alone, while the bouquet varies with a seed.
 */
import { circle, ellipse, fade, glow, gradient, line, path, randomFrom, rect, text } from '../svg'
import type { Table } from './tables'
import { turned } from './tabletop'

/** A trophy and a certificate. */
export function award(table: Table, words: string): string {
  const { room } = table
  // Wedges of 0.2 radians start every 0.45, so light and gaps alternate. Their length of 620 just
  // exceeds the 616 from the centre at 300, 240 to the farthest corner at 800, 600.
  const rays = Array.from({ length: 14 }, (_, i) => {
    const angle = (i / 14) * Math.PI * 2
    const [x, y] = [Math.cos(angle) * 620, Math.sin(angle) * 620]
    const [u, v] = [Math.cos(angle + 0.2) * 620, Math.sin(angle + 0.2) * 620]
    return `M300 240L${Math.round(300 + x)} ${Math.round(240 + y)}L${Math.round(300 + u)} ${Math.round(240 + v)}z`
  })
  return (
    gradient('room', room) +
    gradient('gold', ['#FFE9A8', '#E9B23C', '#B97F1E']) +
    gradient('top', table.top) +
    rect(0, 0, 800, 600, 'url(#room)') +
    fade(0.16, path(rays.join(''), '#FFF3CF')) +
    glow(300, 240, 320, '#FFE6A0', 0.8) +
    rect(0, 470, 800, 130, 'url(#top)') +
    fade(0.25, ellipse(300, 500, 130, 14, '#1E1A22')) +
    line('M214 150q-76-6-66 60q10 60 84 66M386 150q76-6 66 60q-10 60-84 66', '#D99F2E', 17) +
    path('M196 112H404Q404 300 326 326V380H274V326Q196 300 196 112z', 'url(#gold)') +
    fade(0.4, path('M222 124h30q0 130 30 186Q226 260 222 124z', '#FFFFFF')) +
    ellipse(300, 112, 104, 17, '#FFF0BE') +
    path('M300 158l16 34 38 5-28 26 7 38-33-18-33 18 7-38-28-26 38-5z', '#FFFFFF') +
    path('M244 380H356L372 424H228z', 'url(#gold)') +
    rect(206, 424, 188, 74, '#4B342A', 8) +
    rect(244, 444, 112, 30, '#E9B23C', 4) +
    turned(
      610,
      330,
      4,
      rect(-136, -104, 290, 220, 'rgba(30,26,34,.25)', 6) +
        rect(-145, -114, 290, 220, '#B8862F', 6) +
        rect(-131, -100, 262, 192, '#FFFDF5') +
        text('荣誉证书', { x: 0, y: -48, size: 34, color: '#B3261E', bold: true, centered: true }) +
        text(words, { x: 0, y: 2, size: 25, color: '#34435C', centered: true }) +
        line('M-96 34h192M-96 54h110', '#D9CDB4', 6) +
        circle(86, 62, 22, '#D8433F'),
    )
  )
}

/** Flowers in paper, 600 wide and 800 high. */
export function bouquet(ground: [string, string], petals: string[], seed: number): string {
  const random = randomFrom(seed)
  // Picks a petal colour on each call, so petals must not be empty. The first path darkens a
  // crescent along the lower rim, and the second adds a light curl near the centre.
  const rose = (x: number, y: number, size: number) => {
    const color = petals[random(0, petals.length - 1)]!
    return (
      circle(x, y, size, color) +
      fade(
        0.2,
        path(
          `M${x - size} ${y}a${size} ${size} 0 0 0 ${size * 2} 0q-${size}  ${size * 0.7} -${size * 2} 0z`,
          '#000000',
        ),
      ) +
      fade(
        0.5,
        line(
          `M${x - size * 0.5} ${y - size * 0.1}q${size * 0.5}-${size * 0.7} ${size} 0q-${size * 0.4} ${size * 0.5} -${size * 0.7} ${size * 0.1}`,
          '#FFFFFF',
          4,
        ),
      )
    )
  }
  const leaves = Array.from({ length: 22 }, (_, i) => {
    // Runs from 1.02 to 1.98 times pi, the upper half in SVG's downward axis. Adding 90 degrees
    // suits a leaf that points up when unturned, so the fan goes from 274 to 446 degrees, left
    // over the top to right.
    const angle = Math.PI * (1.02 + (i / 21) * 0.96)
    return `<ellipse cx="0" cy="-232" rx="19" ry="48" fill="${i % 2 ? '#5E9A74' : '#3F7D5D'}" transform="translate(300 350) rotate(${Math.round((angle * 180) / Math.PI + 90)})"/>`
  })
  // Turning by 2.4 radians, close to the golden angle, while the distance grows with the square
  // root fills the disc evenly without visible rows. Index 0 is at the centre and index 43 about
  // 184 away. Sorting by y lets lower roses overlap those above.
  const roses = Array.from({ length: 44 }, (_, i) => {
    const [turn, reach] = [i * 2.4, Math.sqrt(i) * 28]
    return { x: 300 + Math.cos(turn) * reach, y: 300 + Math.sin(turn) * reach * 0.86 }
  }).sort((one, other) => one.y - other.y)
  const small = Array.from({ length: 40 }, () =>
    circle(random(110, 490), random(110, 420), random(4, 8), '#FFFFFF'),
  )
  // The paper is painted twice, behind the roses and again in front of their lower part, so that
  // they seem to sit inside it. The first petal colour also serves for the ribbon.
  return (
    gradient('ground', ground) +
    rect(0, 0, 600, 800, 'url(#ground)') +
    glow(180, 140, 360, '#FFFFFF', 0.7) +
    leaves.join('') +
    path('M60 330Q300 420 540 330L352 760Q300 790 248 760z', '#F6EFE4') +
    roses.map(({ x, y }) => rose(Math.round(x), Math.round(y), random(26, 38))).join('') +
    fade(0.8, small.join('')) +
    path('M60 330Q180 470 300 480Q420 470 540 330L352 700H248z', '#EADBC8') +
    fade(0.35, path('M60 330Q180 470 300 480L260 700H248z', '#FFFFFF')) +
    path('M240 620h120l8 44H232z', petals[0]!) +
    path(
      'M300 640q-70-50-100-20t100 20q70-50 100-20t-100 20zM292 650l-40 110 24-6 12 22 16-120zM308 650l40 110-24-6-12 22-16-120z',
      petals[0]!,
    )
  )
}
