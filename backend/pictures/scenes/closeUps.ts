/*
 * Draws things seen from close by as strings of SVG, 800 by 600: a surface first, then the objects
 * on it, with later shapes covering earlier ones. Most objects are drawn around their own origin
 * and then put in place with move or turned, so one shape can serve for several copies and for its
 * shadow. Scenes with a seed make one random source and draw from it in a fixed order, so an extra
 * draw changes what follows.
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
  randomFrom,
  rect,
  text,
} from '../svg'
import { sheet, top, turned } from './desks'
import type { Table } from './tables'

/** What lies on a table, a bench or a piece of cloth, seen from above. */

const sun =
  circle(0, 0, 34, '#F6C453') +
  line(
    'M0-46v-22M0 46v22M-46 0h-22M46 0h22M-33-33l-15-15M33 33l15 15M33-33l15-15M-33 33l-15 15',
    '#F6C453',
    8,
  )
/**
 * The figure is drawn around a point at y 130, with its feet 32 below. At size 1 they reach y 162,
 * the height of the grass in the family drawing.
 */
const person = (x: number, color: string, size: number) =>
  move(
    x,
    130,
    circle(0, -96, 24, '#F6D2B4') +
      line('M0-72V-14M-30-50H30M0-14l-18 46M0-14l18 46', color, 11) +
      line('M-8-94q8 10 16 0', '#2B2730', 4),
    size,
  )
const house =
  path('M-70 0V-70L0-126L70-70V0z', '#E5722F') +
  rect(-18, -46, 36, 46, '#7A5233') +
  rect(26, -62, 28, 28, '#BFE3F5')

/**
 * The drawings are laid out around 0, 0 and have to stay within 280 to the left and right and 200
 * up and down, the viewBox that childDrawing gives them. A new key here becomes a valid drawing
 * name there by itself. In the office, windows 0, 5 and 10 of the twelve are yellow, as i % 5 is 0
 * for them.
 */
const drawings = {
  family:
    move(-180, -110, sun) +
    move(130, 130, house) +
    person(-150, '#3E77B6', 1) +
    person(-84, '#E5484D', 0.9) +
    person(-30, '#4E9A86', 0.62) +
    line(
      'M-250 162q20-18 40 0t40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0 40 0',
      '#6DA544',
      9,
    ),
  night:
    path('M-252-160Q0-186 250-164Q266 0 252 160Q0 182-250 164Q-266 0-252-160z', '#2B2730') +
    fade(
      0.16,
      line(
        Array.from({ length: 24 }, (_, i) => `M${-260 + i * 20} 160l60-320`).join(''),
        '#FFFFFF',
        5,
      ),
    ) +
    rect(60, -60, 74, 84, '#F6C453', 4) +
    line('M97-60v84M60-18h74', '#2B2730', 8) +
    circle(-170, -110, 9, '#FFF6DA'),
  office:
    move(-190, -120, sun) +
    path('M-110 150V-90h220V150z', '#8FB8E8') +
    Array.from({ length: 12 }, (_, i) =>
      rect(
        -90 + (i % 4) * 48,
        -70 + Math.floor(i / 4) * 56,
        30,
        36,
        i % 5 ? '#FFFFFF' : '#F6C453',
        3,
      ),
    ).join('') +
    person(-180, '#E5484D', 1) +
    person(186, '#4E9A86', 0.6) +
    path('M150-40q-20-18-20-30a13 13 0 0 1 20-8a13 13 0 0 1 20 8q0 12-20 30z', '#E5484D'),
}

/** What a child has drawn, with the crayons beside it. */
export function childDrawing(table: Table, drawing: keyof typeof drawings): string {
  const crayons = ['#E5484D', '#F6C453', '#4E9A86', '#3E77B6', '#8A5A9C']
  const crayon = (color: string) =>
    rect(4, 6, 118, 26, 'rgba(30,26,34,.2)', 6) +
    rect(0, 0, 118, 26, color, 6) +
    path('M118 3l26 10-26 10z', color) +
    fade(0.4, rect(16, 0, 70, 26, '#FFFFFF'))
  // The crayons come last and may lie over the sheet. Their angle grows by 31 degrees from -50, so
  // the five lie at -50, -19, 12, 43 and 74, with every second one 14 lower.
  return (
    top(table) +
    turned(
      380,
      280,
      -3,
      sheet(560, 400) +
        `<svg x="-280" y="-200" width="560" height="400" viewBox="-280 -200 560 400">${drawings[drawing]}</svg>`,
    ) +
    crayons
      .map((color, index) =>
        turned(110 + index * 132, 528 + (index % 2) * 14, index * 31 - 50, crayon(color)),
      )
      .join('')
  )
}

/**
 * Lies upright around the origin, from the jaws at the top to the ring, which ends at y 160. The
 * hole in the ring is a darker circle, not an opening, so the bench does not show through it.
 */
const spanner =
  rect(-13, -110, 26, 220, '#A9B6C6', 10) +
  path('M-38-150q0-34 26-44v44l12 12 12-12v-44q26 10 26 44q0 40-38 48q-38-8-38-48z', '#C5CED9') +
  circle(0, 128, 32, '#C5CED9') +
  circle(0, 128, 17, '#5A6880')
/**
 * The handle starts at 16 while the blade runs on to 20; the overlap leaves no gap between them.
 */
const screwdriver =
  rect(-6, -150, 12, 170, '#D5DCE4', 3) +
  rect(-21, 16, 42, 130, '#E5722F', 14) +
  fade(0.3, line('M-9 34v94M9 34v94', '#000000', 5))

/** Tools and screws on a steel bench. */
export function tools(seed: number): string {
  const random = randomFrom(seed)
  // Centres stay 40 from the edges, so a screw with a radius of 13 is never cut off. The screws
  // are painted before the tools, which hide those beneath them.
  const screws = Array.from({ length: 15 }, () => {
    const [x, y] = [random(40, 760), random(40, 560)]
    return (
      circle(x + 3, y + 4, 13, 'rgba(0,0,0,.25)') +
      circle(x, y, 13, '#DCE3EB') +
      line(`M${x - 7} ${y}h14M${x} ${y - 7}v14`, '#7D8A9C', 4)
    )
  })
  // The shadow is the tool itself, faded and shifted by 8 and 12, so it has the right outline at
  // any angle but keeps the tool's colours.
  const shadowed = (x: number, y: number, angle: number, tool: string) =>
    fade(0.22, turned(x + 8, y + 12, angle, tool)) + turned(x, y, angle, tool)
  return (
    gradient('steel', ['#6F8097', '#46546A']) +
    rect(0, 0, 800, 600, 'url(#steel)') +
    fade(
      0.12,
      line(Array.from({ length: 20 }, (_, i) => `M0 ${i * 31}H800`).join(''), '#FFFFFF', 2),
    ) +
    glow(190, 90, 430, '#FFFFFF', 0.3) +
    screws.join('') +
    shadowed(190, 280, 24, spanner) +
    shadowed(330, 330, -12, move(0, 0, spanner, 0.78)) +
    shadowed(500, 280, 38, screwdriver) +
    turned(
      660,
      360,
      8,
      rect(-66, -96, 140, 200, 'rgba(0,0,0,.24)', 14) +
        rect(-74, -106, 140, 200, '#F2B134', 14) +
        rect(-56, -88, 104, 52, '#BFD8C8', 6) +
        text('23.6', { x: -46, y: -50, size: 36, color: '#22332A', bold: true }) +
        circle(-4, 22, 38, '#2B3347') +
        line('M-4 22l20-24', '#FFFFFF', 6),
    ) +
    line('M620 456q-60 90-170 60M700 456q20 80-60 110', '#E5484D', 9)
  )
}

/** The panel of a machine with its screen. */
export function controlPanel(words: string, seed: number): string {
  const random = randomFrom(seed)
  // The bars stand on y 322 and grow upwards, hence 322 - height: a height of 118 puts the top at
  // 204. The ninth and last bar ends at x 466, left of the figures at 500, and is the only green
  // one.
  const chart = Array.from({ length: 9 }, (_, i) => {
    const height = random(34, 118)
    return rect(172 + i * 34, 322 - height, 22, height, i === 8 ? '#5CE0A0' : '#4E86D9', 3)
  })
  const button = (x: number, color: string) =>
    circle(x + 4, 476, 38, 'rgba(0,0,0,.25)') +
    circle(x, 470, 38, '#C5CED9') +
    circle(x, 470, 28, color) +
    fade(0.4, ellipse(x - 8, 460, 11, 7, '#FFFFFF'))
  // The box runs from 50 to 610, so its lower round corners fall outside the picture and it seems
  // to go on below.
  return (
    gradient('box', ['#EEF2F7', '#C3CEDB']) +
    rect(0, 0, 800, 600, '#55657E') +
    fade(0.25, path('M0 0h800v60H0z', '#FFFFFF')) +
    rect(90, 50, 620, 560, 'url(#box)', 22) +
    rect(130, 90, 540, 290, '#16213F', 14) +
    rect(146, 106, 508, 258, '#1F3160', 6) +
    text(words, { x: 168, y: 156, size: 32, color: '#FFFFFF', bold: true }) +
    chart.join('') +
    text('98.7%', { x: 500, y: 236, size: 50, color: '#5CE0A0', bold: true }) +
    rect(500, 260, 130, 10, '#31498A', 5) +
    rect(500, 260, 116, 10, '#5CE0A0', 5) +
    circle(512, 306, 9, '#5CE0A0') +
    rect(532, 300, 90, 11, '#6F86C2', 5) +
    button(210, '#3BAA6B') +
    button(330, '#F2B134') +
    circle(470, 470, 44, '#2B3347') +
    line('M470 470l22-26', '#FFFFFF', 8) +
    circle(606, 476, 54, '#F2C14E') +
    circle(606, 470, 40, '#D9382E') +
    fade(0.35, ellipse(594, 456, 16, 10, '#FFFFFF')) +
    glow(220, 100, 300, '#FFFFFF', 0.25)
  )
}

/** Cells under a microscope. */
export function cells(color: string, seed: number): string {
  const random = randomFrom(seed)
  const found = Array.from({ length: 34 }, (_, i) => {
    // Places the cells on a spiral. A turn of 2.4 radians, about 137.5 degrees, keeps neighbours
    // from lining up in spokes, and the square root gives each cell about the same area, so the
    // middle is not crowded. The distance goes from 29 for the first cell to 237 for the last.
    const [turn, reach] = [i * 2.4, Math.sqrt(i + 0.5) * 41]
    const [x, y] = [
      400 + Math.cos(turn) * reach + random(-8, 8),
      300 + Math.sin(turn) * reach + random(-8, 8),
    ].map(Math.round) as [number, number]
    // The white circle is 7 smaller and leaves a coloured rim of that width. The core scales with
    // the cell: a size of 20 gives a radius of 7, a size of 33 gives 11.
    const size = random(20, 33)
    return (
      fade(0.75, circle(x, y, size, color)) +
      fade(0.5, circle(x, y, size - 7, '#FFFFFF')) +
      circle(x + random(-5, 5), y + random(-5, 5), Math.round(size * 0.34), '#5B3F8C')
    )
  })
  // An outer cell can reach about 282 from the middle (237, plus 11 of shift and 33 of size), so
  // the cells are clipped to the lens at 280. The ring is drawn after them, from 277 to 287, and
  // covers the cut edge.
  return (
    rect(0, 0, 800, 600, '#0F1422') +
    gradient('field', ['#F3F7FB', '#DCE8F2']) +
    circle(400, 300, 280, 'url(#field)') +
    `<clipPath id="lens"><circle cx="400" cy="300" r="280"/></clipPath><g clip-path="url(#lens)">${found.join('')}</g>` +
    glow(310, 190, 260, '#FFFFFF', 0.5) +
    `<circle cx="400" cy="300" r="282" fill="none" stroke="#2B3650" stroke-width="10"/>` +
    line('M560 500h90M560 492v16M650 492v16', '#34435C', 5)
  )
}

/** Boards with their grain, and a rule. */
export function boards(colors: string[], seed: number): string {
  const random = randomFrom(seed)
  const board = (index: number) => {
    // Five boards fill the height: the first starts at -5 and the last, at 483, ends at 601.
    const y = index * 122 - 5
    const grain = Array.from({ length: 6 }, (_, i) => {
      const at = y + 14 + i * 17
      // The t command mirrors the bend of the first half, so the grain runs on through the middle
      // of the board without a kink.
      return `M0 ${at}q${random(120, 260)} ${random(-12, 12)} 400 0t400 ${random(-6, 6)}`
    })
    const [knot, middle] = [random(80, 720), y + random(40, 80)]
    // Colours repeat when there are fewer than five: two colours give 0, 1, 0, 1, 0. The list must
    // hold at least one, or the index finds nothing.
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
  // Marks stand 14 apart from -280 to 266, within a rule that runs from -290 to 290. Those whose
  // index divides by 5 are 25 long, the others 13.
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

/** Thread, scissors and a tape on cloth. */
export function tailoring(cloth: string, threads: string[]): string {
  const spool = (x: number, y: number, color: string) =>
    circle(x + 6, y + 9, 44, 'rgba(30,20,30,.24)') +
    circle(x, y, 44, '#E9D6B5') +
    circle(x, y, 34, color) +
    fade(0.3, `<circle cx="${x}" cy="${y}" r="25" fill="none" stroke="#fff" stroke-width="4"/>`) +
    circle(x, y, 11, '#7A5233')
  // Drawn three times with different widths: 42 for the shadow, 36 for the band and 14 for the
  // marks. Both ends lie outside the picture, so the tape seems to run on.
  const tape = 'M-20 470Q160 350 300 460T560 440T820 500'
  const blade = path('M-9-210q22 60 14 190l-22 6q-12-110 8-196z', '#DCE3EB')
  // The second blade is the first one mirrored by scale(-1 1), so a change to the blade alters
  // both. The small circle comes last to sit on top of the crossing as the pivot.
  const scissors =
    turned(0, 0, 13, blade) +
    `<g transform="scale(-1 1)">${turned(0, 0, 13, blade)}</g>` +
    '<g fill="none" stroke="#2F5FA8" stroke-width="17"><ellipse cx="-44" cy="62" rx="30" ry="48" transform="rotate(24 -44 62)"/><ellipse cx="44" cy="62" rx="30" ry="48" transform="rotate(-24 44 62)"/></g>' +
    circle(0, -10, 9, '#7D8A9C')
  const button = (x: number, y: number, color: string) =>
    circle(x + 3, y + 5, 20, 'rgba(30,20,30,.24)') +
    circle(x, y, 20, color) +
    [-5, 5]
      .map((dx) => circle(x + dx, y - 5, 3, '#FFFFFF') + circle(x + dx, y + 5, 3, '#FFFFFF'))
      .join('')
  // The dashes are added by replacing the first "/>" in what line returns, which relies on that
  // being a single element that closes itself. At least three threads are needed, as the buttons
  // take colours 0 to 2. Spools stand 98 apart from 110, so a seventh is at 698 and still fits.
  return (
    rect(0, 0, 800, 600, cloth) +
    fade(
      0.1,
      line(
        Array.from({ length: 40 }, (_, i) => `M${i * 42 - 600} 0l600 600`).join(''),
        '#FFFFFF',
        9,
      ),
    ) +
    glow(190, 90, 440, '#FFFFFF', 0.35) +
    line('M560 60L300 300', '#FFFFFF', 3).replace('/>', ' stroke-dasharray="16 12"/>') +
    line(tape, 'rgba(30,20,30,.2)', 42) +
    line(tape, '#F6C453', 36) +
    line(tape, '#7A5233', 14).replace('/>', ' stroke-dasharray="2 22"/>') +
    threads.map((color, index) => spool(110 + index * 98, 110 + (index % 2) * 34, color)).join('') +
    fade(0.22, turned(618, 292, -32, scissors)) +
    turned(610, 280, -32, scissors) +
    [
      [330, 330, 0],
      [392, 356, 1],
      [346, 392, 2],
    ]
      .map(([x, y, index]) => button(x!, y!, threads[index!]!))
      .join('')
  )
}

/** Lunch boxes that are ready to go. */
export function lunchBoxes(seed: number): string {
  const random = randomFrom(seed)
  const greens = ['#6DA544', '#8BC34A', '#4F8F46']
  const box = (x: number, y: number) => {
    // The ranges leave room for the size of a grain: centres from 16 to 100 with a radius of 7
    // cover 9 to 107, inside the compartment from 8 to 112.
    const rice = Array.from({ length: 26 }, () =>
      ellipse(random(16, 100), random(18, 118), 7, 4, '#FFFFFF'),
    )
    // Leaves keep to their compartment in the same way, 121 to 213 within 120 to 214. The colour
    // index has to be a whole number from 0 to 2, one for each green.
    const leaves = Array.from({ length: 10 }, () =>
      ellipse(random(134, 200), random(18, 56), 13, 8, greens[random(0, 2)]!),
    )
    return move(
      x,
      y,
      rect(6, 10, 222, 138, 'rgba(30,26,34,.22)', 14) +
        rect(0, 0, 222, 138, '#F4F6F8', 14) +
        rect(8, 8, 104, 122, '#EDE6D6', 10) +
        rice.join('') +
        circle(60, 68, 10, '#D9382E') +
        rect(120, 8, 94, 56, '#DDE9D2', 10) +
        leaves.join('') +
        rect(120, 72, 94, 58, '#F3D9BF', 10) +
        [0, 1, 2]
          .map((i) => rect(130 + i * 26, 84, 21, 34, i % 2 ? '#B5623C' : '#C9803F', 7))
          .join(''),
    )
  }
  // Boxes of 222 by 138 repeat every 250 and 156, which leaves gaps of 28 and 18. The fourth row
  // starts at 486 and runs over the lower edge.
  return (
    gradient('top', ['#D9C4A8', '#BFA27F']) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(180, 80, 460, '#FFFFFF', 0.35) +
    [0, 1, 2, 3]
      .map((row) => [0, 1, 2].map((column) => box(34 + column * 250, 18 + row * 156)).join(''))
      .join('')
  )
}

/** A board with vegetables and a knife. */
export function choppingBoard(table: Table, seed: number): string {
  const random = randomFrom(seed)
  // Slices are 27 apart with a radius of 29, so each covers part of the one before it, like a
  // carrot fanned out. They use no random numbers; only the chopped pieces depend on the seed.
  const slices = Array.from(
    { length: 9 },
    (_, i) =>
      circle(236 + i * 27, 236 + (i % 2) * 10, 29, '#E8732F') +
      circle(236 + i * 27, 236 + (i % 2) * 10, 17, '#F49A52'),
  )
  const onion = Array.from({ length: 34 }, () =>
    rect(random(230, 420), random(330, 420), 18, 8, random(0, 1) ? '#5E9E48' : '#A5CB6A', 4),
  )
  // Shadows go down just before what casts them, shifted to the right and down. The slices and
  // chopped pieces follow the board and its grain, and the knife comes after them.
  return (
    top(table) +
    rect(148, 108, 520, 400, 'rgba(30,20,14,.26)', 34) +
    rect(138, 94, 520, 400, '#D9A869', 34) +
    fade(
      0.3,
      line(
        'M160 170q240 20 476 0M160 260q240-18 476 4M160 350q200 18 476-4M160 430q240-14 476 2',
        '#8C5A2F',
        4,
      ),
    ) +
    circle(620, 134, 15, '#8C5A2F') +
    slices.join('') +
    onion.join('') +
    turned(
      560,
      320,
      16,
      rect(-32, -150, 86, 210, 'rgba(30,20,14,.26)', 8) +
        path('M-42-160h82v210h-82q-6-100 0-210z', '#E6EBF0') +
        fade(0.5, rect(-38, -156, 14, 200, '#FFFFFF')) +
        rect(-16, 50, 36, 140, '#3B2A23', 14),
    ) +
    circle(92, 180, 56, '#D9382E') +
    fade(0.35, ellipse(74, 158, 17, 11, '#FFFFFF')) +
    path('M92 130q-6-20 10-26M92 130q-26-12-36 4q18 10 36-4z', '#4F8F46') +
    circle(80, 330, 50, '#D9382E') +
    path('M80 284q-22-12-34 4q18 8 34-4z', '#4F8F46') +
    path('M700 470q60-70 40-160q-70 30-80 120q0 40 40 40z', '#5E9E48') +
    line('M700 466q20-70 34-130', '#A5CB6A', 6)
  )
}

/** Parcels with their labels, and the scanner that reads them. */
export function parcels(seed: number): string {
  const random = randomFrom(seed)
  // Here x and y are the middle of the parcel, and its parts are measured from there, so it turns
  // about its own centre.
  const parcel = (x: number, y: number, width: number, height: number, angle: number) => {
    // Bars start every 6 and are at most 4 wide, so at least 2 stays white between them. The last
    // ends 126 from the parcel's left side, before the label's end at 138. These 17 draws come
    // before the one for the cardboard colour, so another number of bars would also change the
    // colours.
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
  // Parcels drawn later lie over earlier ones, and the one at 720 runs off the right edge. The
  // beam follows them so that it shows on the parcel at 250, 440, and the scanner comes last to
  // cover the place where the beam begins.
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
