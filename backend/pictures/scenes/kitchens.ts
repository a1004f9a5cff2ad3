/*
 * Draws food scenes as SVG strings, three of them 800 by 600 and the roast shop window 600 by 800.
 * Each function turns its seed into one generator, prepares the repeated items such as food,
 * crates or peels, and then joins them with the fixed scenery from back to front. The market stall
 * hands its generator on to two helpers, so the number of draws one crate uses affects the crates
 * after it.
 */
import {
  circle,
  ellipse,
  fade,
  glow,
  gradient,
  line,
  move,
  path,
  type Random,
  randomFrom,
  rect,
  text,
} from '../svg'
import { figure } from './people'
import type { Spot } from './tabletop'

/**
 * The white hair blends into the white hat that is laid over the head.
 */
const cook = { hair: '#FFFFFF', coat: '#FDFDFC', trousers: '#2B2F3D' }

/** A cook tosses vegetables over high flames. */
export function kitchen(seed: number): string {
  const random = randomFrom(seed)
  const colors = ['#E0572E', '#7DB14B', '#F3BC45', '#F6E9CF', '#4F8F46']
  // The pieces follow an arch over the pan. At along 0 or 1 the sine is about zero and a piece
  // stays at y 330; halfway, at x 370, it rises by the full random amount, to between 270 and 120.
  const food = Array.from({ length: 44 }, () => {
    const along = random(0, 100) / 100
    const x = 250 + along * 240
    const y = 330 - Math.sin(along * Math.PI) * random(60, 210)
    return ellipse(Math.round(x), Math.round(y), random(7, 13), random(5, 9), colors[random(0, 4)]!)
  })
  // Measured in sizes, the three curves rise 1.9, rise 0.5 and fall 2.4, so the flame ends at its
  // starting height of 470. At size 40 its tip is at 374 and its foot 24 wide. The size must be
  // positive, since minus signs are written directly before the numbers.
  const flame = (x: number, size: number, color: string) =>
    path(
      `M${x} 470q-${size}-${size} -${size * 0.2}-${size * 1.9}q${size * 0.5} ${size * 0.5} ` +
        `${size * 0.5}-${size * 0.5}q${size * 1.1} ${size} ${size * 0.3} ${size * 2.4}z`,
      color,
    )
  const flames = [170, 230, 300, 372, 440, 505, 560]
  const tiles = Array.from({ length: 9 }, (_, i) => `M${i * 100} 96V400M0 ${130 + i * 40}H800`)
  // The cook stands behind flames and pan, while the arm and hand are added after the handle so
  // that the hand grips it. The smaller yellow flames follow the orange ones and sit 8 to the
  // right, as their inner glow. Food comes before the pan, whose rim covers the lowest pieces.
  return (
    gradient('wall', ['#55657A', '#2F3A4C']) +
    gradient('steel', ['#E8EDF3', '#9AA8B8']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    fade(0.14, line(tiles.join(''), '#FFFFFF', 2)) +
    glow(370, 380, 330, '#FFB347', 0.75) +
    figure({ x: 590, y: 620, height: 460 }, cook) +
    path('M548 214h84v-52q12-36-18-40q-24-26-48 0q-30 4-18 40z', '#FFFFFF') +
    circle(590, 226, 38, '#F0C9A6') +
    path('M552 206h76v14h-76z', '#E3E8EE') +
    flames.map((x, i) => flame(x, 40 + (i % 3) * 10, '#F0762B')).join('') +
    flames.map((x, i) => flame(x + 8, 24 + (i % 2) * 8, '#FFD257')).join('') +
    food.join('') +
    path('M190 344H560Q540 470 375 474T190 344z', '#23262F') +
    fade(0.3, path('M206 358H300Q300 440 352 468Q222 452 206 358z', '#8FA0B5')) +
    ellipse(375, 344, 186, 24, '#3B404D') +
    ellipse(375, 348, 168, 16, '#5B3B28') +
    line('M556 352L690 316', '#23262F', 18) +
    line('M628 262L668 312', '#FDFDFC', 30) +
    circle(672, 320, 17, '#F0C9A6') +
    rect(0, 474, 800, 126, 'url(#steel)') +
    rect(0, 474, 800, 10, '#FFFFFF') +
    circle(120, 540, 20, '#4A5568') +
    circle(300, 540, 20, '#4A5568') +
    rect(0, 0, 800, 84, 'url(#steel)') +
    path('M0 84H800L760 106H40z', '#8391A3')
  )
}

/** Roast geese and pork behind the glass of a shop, 600 wide and 800 high. */
export function roastWindow(seed: number): string {
  const random = randomFrom(seed)
  // The drop lowers hook and bird together, so the geese do not hang in a straight row.
  const goose = (x: number, drop: number) =>
    move(
      x,
      130 + drop,
      line('M0-70V-6', '#C5CDD6', 6) +
        path('M-8-14q20-26 24 6q-4 26-6 40h-20q-12-30 2-46z', '#A9471F') +
        path(
          'M-14 28q34-16 44 40q20 70 12 116q-12 54-44 54t-46-54q-8-60 12-116q6-30 22-40z',
          '#B54D1E',
        ) +
        fade(0.55, path('M-22 84q6-34 16-40q4 40-4 90q-6 24-14 24q-6-34 2-74z', '#F3A254')) +
        path('M30 90q30 12 26 66q-16 18-28-8zM-38 96q-24 20-16 66q16 12 24-14z', '#93391A'),
    )
  const pork = (x: number) =>
    move(
      x,
      136,
      line('M0-74V0', '#C5CDD6', 6) +
        path('M-22 0h44q10 60 4 130q-4 50-22 84q-24-22-28-84q-8-70 2-130z', '#8E2B1D') +
        fade(0.5, path('M-10 8h12q4 60-2 150q-12-70-10-150z', '#E2795A')),
    )
  const bricks = Array.from({ length: 5 }, (_, i) => `M${60 + i * 120} 640V800`).join('')
  // The meat hangs behind the shelf at y 520, and the chopping board and cleaver are laid over it.
  // The pale slanted bands come last because they are reflections on the glass in front of
  // everything.
  return (
    gradient('warm', ['#FFE1A8', '#F6B667', '#D98843']) +
    rect(0, 0, 600, 800, 'url(#warm)') +
    glow(150, 60, 260, '#FFF6DA', 0.9) +
    glow(450, 60, 260, '#FFF6DA', 0.9) +
    rect(0, 44, 600, 16, '#9AA6B3') +
    rect(0, 44, 600, 5, '#E6EBF0') +
    [72, 188, 304].map((x) => goose(x, random(0, 18))).join('') +
    [400, 462].map(pork).join('') +
    goose(544, 6) +
    rect(0, 520, 600, 24, '#F4F6F8') +
    rect(60, 478, 300, 44, '#B57B45', 8) +
    fade(0.4, line('M74 490h270M74 506h270', '#8A5A2F', 3)) +
    path('M392 462h110v46H392z', '#D5DCE3') +
    rect(496, 452, 78, 16, '#3B2A23', 8) +
    rect(0, 544, 600, 256, '#B3261E') +
    fade(0.25, line(`M0 640H600M0 720H600${bricks}`, '#5E0F0C', 4)) +
    text('明炉烧腊', { x: 300, y: 625, size: 64, color: '#FFE3A6', bold: true, centered: true }) +
    fade(0.14, path('M40 0H170L0 470V110zM300 0h60L150 544H90z', '#FFFFFF'))
  )
}

/**
 * Each kind needs eight colours, one for each crate; a shorter list would hand undefined to the
 * last crates, as the lookup is asserted.
 */
const stalls = {
  fruit: ['#E8503A', '#F29F38', '#8DB843', '#F4D35E', '#C43D58', '#7A4B93', '#F2B24C', '#B7D36B'],
  dried: ['#8C3B2A', '#C98A45', '#B66A34', '#E6B566', '#6E4A2F', '#D9A05B', '#5E3A4A', '#E9C98D'],
  green: ['#6DA544', '#3F7D3C', '#F1F3DF', '#E5572F', '#8BC34A', '#7B4E9C', '#F08A35', '#A8CF7A'],
}

/** Crates at a market, each with its price. */
export function stall(goods: keyof typeof stalls, seed: number): string {
  const random = randomFrom(seed)
  // Crates fill two rows of four: index 6 is column 2, row 1, which puts it at x 406 and y 420.
  // The size is drawn before the contents, and the price after them.
  const crate = (index: number) => {
    const [column, row] = [index % 4, Math.floor(index / 4)]
    const [x, y] = [14 + column * 196, 236 + row * 184]
    return move(x, y, contents(random, stalls[goods][index]!, random(11, 19)) + priceTag(random))
  }
  const stripes = Array.from({ length: 10 }, (_, index) =>
    path(`M${index * 80} 0h80v96q-40 40-80 0z`, index % 2 ? '#FFFFFF' : '#D9483B'),
  )
  return (
    gradient('wall', ['#6A4A35', '#A6764C']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(200, 150, 200, '#FFE9B8', 0.9) +
    glow(600, 150, 200, '#FFE9B8', 0.9) +
    Array.from({ length: 8 }, (_, index) => crate(index)).join('') +
    stripes.join('') +
    fade(0.2, rect(0, 0, 800, 30, '#000000')) +
    line('M200 110V146M600 110V146', '#33271F', 3) +
    circle(200, 156, 15, '#FFF6DA') +
    circle(600, 156, 15, '#FFF6DA')
  )
}

/**
 * Fruits stand 1.5 sizes apart but are two sizes wide, so they overlap before the shift of up to
 * 4. Size 11 gives nine in a row, size 19 gives six. The size must stay above zero, or the inner
 * loop would not end. Lower rows cover upper ones, and the crate's front hides the foot of the
 * heap.
 */
function contents(random: Random, color: string, size: number): string {
  let heap = ''
  for (let row = 0; row < 5; row++) {
    for (let x = 20; x < 166; x += size * 1.5) {
      const [cx, cy] = [Math.round(x + random(-4, 4)), 16 + row * 20 + random(-4, 4)]
      heap +=
        circle(cx, cy, size, color) +
        circle(cx - 4, cy - 5, Math.round(size * 0.3), 'rgba(255,255,255,.38)')
    }
  }
  return (
    heap +
    fade(0.16, path('M0 60h184v60H0z', '#000000')) +
    rect(-4, 96, 192, 66, '#C79A63', 4) +
    fade(0.4, line('M2 118h180M2 140h180', '#7D5732', 4))
  )
}

/**
 * The tag centres on x 92, half of the crate's inner width of 184. It must follow the contents,
 * because it overlaps the top of the crate's front.
 */
function priceTag(random: Random): string {
  return (
    rect(58, 82, 68, 44, '#FFF9E8', 4) +
    text(String(random(6, 68)), {
      x: 92,
      y: 115,
      size: 30,
      color: '#C8322B',
      bold: true,
      centered: true,
    })
  )
}

/** Tangerine peel that dries on bamboo trays, seen from above. */
export function dryingPeel(seed: number): string {
  const random = randomFrom(seed)
  const colors = ['#E08A2E', '#C96F22', '#A8561F', '#EFA448']
  // The petals have no fill of their own, so they take the colour set on each use element; the
  // centre keeps its own. The three are 120 degrees apart, so turns from 0 to 110 already give
  // nearly every distinct position.
  const petals = [0, 120, 240]
    .map((turn) => `<ellipse cy="-14" rx="11" ry="17" transform="rotate(${turn})"/>`)
    .join('')
  const tray = ([x, y, radius]: Spot) => {
    // The count grows with the tray's area: radius 150 gives 43 peels. Turning 2.4 radians each
    // time while the distance grows with the square root spreads them evenly, without visible
    // rows. The last centre lies about 130 out, inside the rim.
    const peels = Array.from({ length: Math.round((radius / 23) ** 2) }, (_, index) => {
      const [turn, reach] = [index * 2.4, Math.sqrt(index + 0.5) * 20]
      const at = [Math.cos(turn) * reach, Math.sin(turn) * reach].map(Math.round).join(' ')
      const color = colors[random(0, 3)]!
      return `<use href="#peel" fill="${color}" transform="translate(${at}) rotate(${random(0, 110)})"/>`
    })
    return move(
      x,
      y,
      circle(8, 12, radius, 'rgba(60,40,20,.3)') +
        circle(0, 0, radius, '#C79A55') +
        circle(0, 0, radius * 0.93, '#E9CC92') +
        peels.join(''),
    )
  }
  // The shared peel is defined once, ahead of the trays that refer to it. Trays near the sides
  // reach past the scene on purpose of the layout, as with x 760 and radius 128.
  return (
    `<defs><g id="peel">${petals}${circle(0, 0, 5, '#F6D9A4')}</g></defs>` +
    gradient('ground', ['#D9D2C6', '#B9AF9F']) +
    rect(0, 0, 800, 600, 'url(#ground)') +
    fade(0.4, line('M0 200H800M0 400H800M200 0V600M400 0V600M600 0V600', '#A69B8A', 3)) +
    glow(160, 60, 460, '#FFF4D2', 0.7) +
    tray([170, 160, 150]) +
    tray([486, 130, 146]) +
    tray([760, 250, 128]) +
    tray([330, 430, 158]) +
    tray([626, 490, 140]) +
    tray([44, 480, 130])
  )
}
