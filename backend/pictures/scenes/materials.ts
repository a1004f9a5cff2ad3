/*
 * Draws stone, timber, boxes and parcels as SVG strings of 800 by 600. Small inner functions make
 * one slab, log, board, box or parcel from its position, and the scene calls them over a list of
 * places before it adds light, people or tools. The places are fixed, while the seed decides
 * details such as veins, log sizes, grain and prints. Items that overlap depend on the order in
 * which they are joined, as the later one lies in front.
 */
import { circle, ellipse, fade, glow, gradient, line, path, pick, randomFrom, rect } from '../svg'
import { figure } from './people'
import type { Interior } from './rooms'
import { turned } from './tabletop'

/** Large slabs of stone in a tile showroom. */
export function slabs({ wall, floor, dark }: Interior, seed: number): string {
  const random = randomFrom(seed)
  const tones = ['#F4F2EE', '#D9D3C7', '#5B6370', '#E8DCCB', '#9FA9AE']
  // The index picks the tone and also makes the id of the clip path, which has to differ between
  // slabs or they would be cut to the same outline. The list of x positions and the list of tones
  // must therefore have the same length, five.
  const slab = (x: number, index: number) => {
    const tone = tones[index]!
    // A vein starts near the top edge and wanders down to between y 350 and 430. It can drift out
    // sideways, which is why it is drawn inside the clipped group.
    const vein = () => {
      const start = random(10, 130)
      return `M${x + start} 110q${random(-40, 40)} ${random(60, 110)} ${random(-30, 50)} ${random(140, 190)}t${random(-30, 30)} ${random(100, 130)}`
    }
    return (
      fade(0.2, rect(x + 10, 112, 150, 366, '#000000', 3)) +
      rect(x, 104, 150, 370, tone, 3) +
      `<clipPath id="slab${index}"><path d="M${x} 104h150v370h-150z"/></clipPath>` +
      `<g clip-path="url(#slab${index})">` +
      fade(0.5, line(vein(), index === 2 ? '#C9D1DC' : '#9C8F7C', 4)) +
      fade(0.3, line(vein() + vein(), index === 2 ? '#FFFFFF' : '#7D7263', 2)) +
      fade(0.28, path(`M${x - 20} 474L${x + 90} 104h40L${x + 20} 474z`, '#FFFFFF')) +
      '</g>'
    )
  }
  return (
    gradient('wall', wall) +
    gradient('floor', floor) +
    rect(0, 0, 800, 480, 'url(#wall)') +
    rect(0, 480, 800, 120, 'url(#floor)') +
    rect(0, 40, 800, 10, dark) +
    [82, 240, 398, 556, 714]
      .map((x) => circle(x, 56, 9, '#FFF6DA') + glow(x, 70, 150, '#FFF1CF', 0.75))
      .join('') +
    [8, 166, 324, 482, 640].map(slab).join('') +
    rect(0, 474, 800, 12, dark) +
    fade(
      0.25,
      path('M40 486h120l-40 114H-20zM360 486h120l20 114H340zM680 486h100l90 114H700z', '#FFFFFF'),
    ) +
    figure(
      { x: 596, y: 566, height: 250 },
      { hair: '#2B2730', coat: '#2F5FA8', trousers: '#2F3850' },
    )
  )
}

/** Logs and sawn boards in a timber yard. */
export function timberYard(seed: number): string {
  const random = randomFrom(seed)
  const log = (x: number, y: number, size: number) => {
    const rings = [0.72, 0.46, 0.2].map(
      (part) =>
        `<circle cx="${x}" cy="${y}" r="${Math.round(size * part)}" fill="none" stroke="#B98148" stroke-width="3"/>`,
    )
    return (
      circle(x, y, size, '#7A5233') + circle(x, y, size - 5, '#E5BE86') + fade(0.7, rings.join(''))
    )
  }
  // Rows hold 6, 5, 4 and 3 logs, each row shifted by half of the 82 between logs, so that a log
  // rests in the dip below. Neighbours are 82 apart in a row and about 81 between rows, and two
  // radii add up to 80 at most, so logs don't overlap. A larger size needs wider spacing.
  const pile = [0, 1, 2, 3].flatMap((row) =>
    Array.from({ length: 6 - row }, (_, index) =>
      log(62 + row * 41 + index * 82, 494 - row * 70, random(36, 40)),
    ),
  )
  // A step of 26 for boards 20 thick leaves a gap of 6. Odd rows stick out by 8, and rows 0, 3 and
  // 6 are darker.
  const boards = Array.from({ length: 8 }, (_, row) =>
    rect(530 + (row % 2) * 8, 494 - row * 26, 240, 20, row % 3 ? '#E2B57A' : '#D09F62', 2),
  )
  return (
    gradient('sky', ['#8FC3EF', '#E4F1F8']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    path('M0 300L90 250H330L420 300V540H0z', '#C9D5E2') +
    path('M0 300L90 250H330L420 300z', '#8FA2B9') +
    rect(470, 330, 330, 190, '#D8E1EB') +
    path('M450 332L640 270L830 332z', '#7F93AC') +
    gradient('ground', ['#CDB99A', '#A98F6C']) +
    rect(0, 510, 800, 90, 'url(#ground)') +
    line('M470 40V330M470 70H760M470 40L600 70M700 70V210', '#E5A03A', 10) +
    path('M676 210h48l-8 26h-32z', '#4A5568') +
    pile.join('') +
    boards.join('') +
    line('M540 520v-8M760 520v-8', '#7A5233', 12) +
    figure(
      { x: 470, y: 566, height: 150 },
      { hair: '#F2C14E', coat: '#E5722F', trousers: '#34435C' },
    )
  )
}

/** Boards with their grain, and a rule. */
export function boards(colors: string[], seed: number): string {
  // At least one colour is needed, as the five boards go through the list again and again: two
  // colours give 0, 1, 0, 1, 0.
  const random = randomFrom(seed)
  const board = (index: number) => {
    const y = index * 122 - 5
    const grain = Array.from({ length: 6 }, (_, i) => {
      const at = y + 14 + i * 17
      // The t command mirrors the bend of the first half, so the line waves once up and once down
      // over the full 800 without a kink in the middle.
      return `M0 ${at}q${random(120, 260)} ${random(-12, 12)} 400 0t400 ${random(-6, 6)}`
    })
    const [knot, middle] = [random(80, 720), y + random(40, 80)]
    return (
      rect(0, y, 800, 118, colors[index % colors.length]!) +
      fade(0.28, line(grain.join(''), '#5B3A20', 3)) +
      fade(
        0.6,
        ellipse(knot, middle, 26, 13, '#8C5A34') + ellipse(knot, middle, 14, 6, '#5B3A20'),
      ) +
      fade(0.4, rect(0, y + 114, 800, 6, '#2B1A10'))
    )
  }
  // These are in the rule's own coordinates and turn with it. Marks 0, 5, 10 and so on are 25
  // long, the others 13.
  const marks = Array.from(
    { length: 40 },
    (_, i) => `M${-280 + i * 14}-21v${i % 5 ? 13 : 25}`,
  ).join('')
  return (
    [0, 1, 2, 3, 4].map(board).join('') +
    glow(200, 90, 440, '#FFFFFF', 0.32) +
    turned(
      420,
      350,
      -14,
      rect(-284, -14, 580, 48, 'rgba(30,20,10,.3)', 6) +
        rect(-290, -22, 580, 48, '#F6C453', 6) +
        line(marks, '#3B2A1A', 3),
    ) +
    turned(
      650,
      150,
      50,
      rect(-8, -84, 18, 170, 'rgba(30,20,10,.3)', 4) +
        rect(-12, -90, 20, 170, '#C8322B', 3) +
        path('M-12 80h20L-2 112z', '#F0D9B5'),
    )
  )
}

/** Printed boxes in stacks. */
export function boxes(seed: number): string {
  const random = randomFrom(seed)
  const prints = ['#C8463C', '#2F6B55', '#1953A4', '#E8A13A', '#F4EFE6', '#34496B', '#D98CA4']
  const box = (x: number, y: number, width: number, height: number) => {
    const color = pick(random, prints)
    // White would hardly show on the cream print, so that one gets red ink. The test compares the
    // colour itself and has to change together with the entry in prints.
    const ink = color === '#F4EFE6' ? '#C8463C' : '#FFFFFF'
    const depth = 26
    // The top and the side are painted in the box's colour and then once more in thin white or
    // black, which lights or shades them whatever the print is.
    return (
      path(`M${x} ${y}l${depth}-${depth}h${width}l-${depth} ${depth}z`, color) +
      fade(0.25, path(`M${x} ${y}l${depth}-${depth}h${width}l-${depth} ${depth}z`, '#FFFFFF')) +
      rect(x, y, width, height, color) +
      path(`M${x + width} ${y}l${depth}-${depth}v${height}l-${depth} ${depth}z`, color) +
      fade(
        0.22,
        path(`M${x + width} ${y}l${depth}-${depth}v${height}l-${depth} ${depth}z`, '#000000'),
      ) +
      fade(0.9, circle(x + width / 2, y + height * 0.4, height * 0.2, ink)) +
      fade(0.7, rect(x + width * 0.25, y + height * 0.74, width * 0.5, 7, ink, 3))
    )
  }
  const stack = (x: number, width: number, heights: number[]) => {
    // The y is the top of the last box, starting from the floor line at 500. It is lowered before
    // the box is drawn: heights 130 and 120 give tops at 370 and 250. Going from the bottom up
    // lets the front and side of a box cover the top of the one below.
    let y = 500
    return heights.map((height) => box(x, (y -= height), width, height)).join('')
  }
  // The stacks at 450 and 690 come after the one at 560 because they stand in front of its edges.
  return (
    gradient('wall', ['#E9E3DA', '#F6F2EC']) +
    gradient('floor', ['#CDB99A', '#B29B7A']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(250, 120, 420, '#FFFFFF', 0.8) +
    rect(0, 440, 800, 160, 'url(#floor)') +
    fade(0.2, ellipse(410, 506, 380, 22, '#3A2A1A')) +
    stack(560, 170, [120, 110, 90]) +
    stack(40, 190, [130, 120]) +
    stack(270, 150, [110, 96, 84, 70]) +
    stack(450, 120, [92, 84]) +
    stack(690, 100, [80])
  )
}

/** Parcels with their labels, and the scanner that reads them. */
export function parcels(seed: number): string {
  const random = randomFrom(seed)
  const parcel = (x: number, y: number, width: number, height: number, angle: number) => {
    // The bars are 6 apart and 2 to 4 wide, so a gap of at least 2 remains. Positions count from
    // the parcel's corner, half its size away from the centre, which keeps the label in that
    // corner for any size.
    const code = Array.from({ length: 17 }, (_, i) =>
      rect(-width / 2 + 26 + i * 6, -height / 2 + 60, random(2, 4), 34, '#2B3347'),
    )
    return turned(
      x,
      y,
      angle,
      rect(-width / 2 + 8, -height / 2 + 12, width, height, 'rgba(30,26,34,.24)', 6) +
        rect(
          -width / 2,
          -height / 2,
          width,
          height,
          ['#D8A871', '#C99560', '#E3BC8B'][random(0, 2)]!,
          6,
        ) +
        rect(-14, -height / 2, 28, height, '#EBD3AE') +
        rect(-width / 2 + 16, -height / 2 + 16, 122, 92, '#FFFFFF', 4) +
        rect(-width / 2 + 26, -height / 2 + 28, 74, 8, '#E5722F', 4) +
        rect(-width / 2 + 26, -height / 2 + 44, 96, 6, '#C9D3E0', 3) +
        code.join(''),
    )
  }
  return (
    gradient('belt', ['#3E4A60', '#2B3449']) +
    rect(0, 0, 800, 600, 'url(#belt)') +
    fade(
      0.2,
      line(Array.from({ length: 14 }, (_, i) => `M${i * 62} 0V600`).join(''), '#FFFFFF', 3),
    ) +
    glow(200, 90, 460, '#FFFFFF', 0.26) +
    parcel(170, 170, 260, 210, -7) +
    parcel(470, 150, 230, 190, 5) +
    parcel(720, 220, 220, 240, -4) +
    parcel(250, 440, 290, 220, 4) +
    parcel(690, 500, 260, 200, 8) +
    fade(0.7, path('M486 424L330 372l4 40z', '#FF5A4F')) +
    turned(
      540,
      440,
      62,
      rect(-30, -66, 76, 120, 'rgba(0,0,0,.28)', 16) +
        rect(-38, -76, 76, 120, '#F2B134', 16) +
        rect(-26, -64, 52, 44, '#16213F', 6) +
        rect(-20, 36, 40, 120, '#2B3347', 14),
    )
  )
}
