/*
 * Draws three laboratory and factory scenes as SVG strings, 800 wide and 600 high. Vessels and
 * instruments are drawn around their own foot and then moved to the surface they stand on, which
 * lets one shape serve at several places. The laboratory and the cells vary with a seed, while the
 * bottling line depends only on the chosen filling. As elsewhere, later pieces cover earlier ones.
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
  pick,
  randomFrom,
  rect,
} from '../svg'

/** Flasks, test tubes and a microscope on a bench. */
export function laboratory(seed: number): string {
  const random = randomFrom(seed)
  const liquids = ['#5AB6D6', '#F0A95B', '#8BC48A', '#D98CA4', '#9D8CE0']
  // The foot is at y 0 of the flask's own space, so it stays on the bench at 470 whatever the
  // scale. The glass comes first and the liquid over it, then the bubbles and the shine.
  const flask = (x: number, size: number, color: string) =>
    move(
      x,
      470,
      path('M-17-150h34v52l44 78q10 20-14 20H-47q-24 0-14-20l44-78z', 'rgba(255,255,255,.72)') +
        path('M-38-58h76l22 40q8 16-12 16H-48q-20 0-12-16z', color) +
        circle(-12, -34, 6, 'rgba(255,255,255,.7)') +
        circle(14, -22, 4, 'rgba(255,255,255,.7)') +
        rect(-23, -158, 46, 12, '#FFFFFF', 5) +
        fade(0.6, line('M-28-30l14-30', '#FFFFFF', 6)),
      size,
    )
  // Glass and liquid share the bottom at y 454, so a height of 40 starts the liquid at 414. The
  // tubes use the generator before the shelf jars do, although they are drawn later.
  const tubes = Array.from({ length: 7 }, (_, index) => {
    const height = random(26, 62)
    const x = 480 + index * 30
    return (
      rect(x, 350, 18, 104, 'rgba(255,255,255,.75)', 9) +
      rect(x, 454 - height, 18, height, pick(random, liquids), 9)
    )
  })
  // Only the eyepiece tube is tilted, by 24 degrees about the foot's origin, so its coordinates
  // are those of an upright tube.
  const microscope =
    rect(-70, -14, 150, 16, '#34435C', 8) +
    line('M40-14q80-100-62-166', '#B4C1D1', 24) +
    rect(-56, -62, 84, 12, '#34435C', 4) +
    `<g transform="rotate(-24)">${rect(-2, -232, 42, 120, '#F7F9FC', 10)}${rect(4, -262, 30, 36, '#34435C', 6)}${rect(8, -116, 26, 32, '#8592A6', 4)}</g>` +
    circle(52, -74, 15, '#8592A6')
  // Jars come in two heights but end at the same line: 78 + 48 and 86 + 40 are both 126, where the
  // shelf begins. The rack's bars follow the tubes, so they seem to hold them, and the lower bar
  // hides the rounded ends.
  return (
    gradient('wall', ['#DCE9F4', '#F4F8FB']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    fade(0.75, rect(40, 50, 720, 150, '#FFFFFF', 8)) +
    line('M40 128H760', '#C3D0DE', 5) +
    Array.from({ length: 15 }, (_, i) =>
      rect(
        60 + i * 46,
        i % 3 ? 78 : 86,
        30,
        i % 3 ? 48 : 40,
        pick(random, ['#BFD9EF', '#F6E3C3', '#CFE6D6', '#E9D3DE']),
        5,
      ),
    ).join('') +
    gradient('bench', ['#FFFFFF', '#D6DFE9']) +
    rect(0, 470, 800, 130, 'url(#bench)') +
    fade(0.14, ellipse(400, 482, 360, 12, '#1E2A44')) +
    move(168, 470, microscope, 1.05) +
    flask(330, 1.15, liquids[0]!) +
    flask(424, 0.8, liquids[1]!) +
    tubes.join('') +
    rect(470, 396, 224, 12, '#C79A63', 4) +
    rect(470, 452, 224, 18, '#C79A63', 4) +
    flask(742, 0.95, liquids[2]!) +
    glow(640, 60, 300, '#FFFFFF', 0.7)
  )
}

/** Cells under a microscope. */
export function cells(color: string, seed: number): string {
  const random = randomFrom(seed)
  const found = Array.from({ length: 34 }, (_, i) => {
    // Same spiral idea as a sunflower head: a steady turn with a distance that grows by the square
    // root. The last of the 34 cells lies about 237 from the centre before its shift.
    const [turn, reach] = [i * 2.4, Math.sqrt(i + 0.5) * 41]
    // The assertion is needed because map returns a plain list of numbers and loses the fixed
    // pair.
    const [x, y] = [
      400 + Math.cos(turn) * reach + random(-8, 8),
      300 + Math.sin(turn) * reach + random(-8, 8),
    ].map(Math.round) as [number, number]
    const size = random(20, 33)
    return (
      fade(0.75, circle(x, y, size, color)) +
      fade(0.5, circle(x, y, size - 7, '#FFFFFF')) +
      circle(x + random(-5, 5), y + random(-5, 5), Math.round(size * 0.34), '#5B3F8C')
    )
  })
  // Outer cells can reach past the radius of 280, so the clip cuts them at the lens. The ring, 10
  // wide at radius 282, then covers the cut edge.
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

/**
 * The order is liquid, cap, light, and it is read by position. The const assertion keeps exact
 * triples, so taking them apart gives plain strings.
 */
const bottles = {
  cream: ['#F7F3EC', '#CFA76A', '#F8E4E0'],
  juice: ['#F2A23A', '#3F7D5D', '#FFF3D6'],
  sauce: ['#A9321F', '#E9B94E', '#F8E7D2'],
} as const

/** Bottles on a conveyor belt. */
export function bottlingLine(filling: keyof typeof bottles): string {
  const [liquid, cap, light] = bottles[filling]
  // An empty bottle has pale glass and no cap; its label still uses the cap's colour. The foot is
  // at y 430, the top of the belt.
  const bottle = (x: number, isFull: boolean) =>
    move(
      x,
      430,
      rect(-38, -150, 76, 150, isFull ? liquid : '#EEF3F8', 16) +
        rect(-16, -186, 32, 44, isFull ? liquid : '#EEF3F8', 6) +
        (isFull ? rect(-22, -206, 44, 34, cap, 7) : '') +
        fade(0.85, rect(-38, -102, 76, 58, '#FFFFFF')) +
        rect(-18, -88, 36, 8, cap, 4) +
        fade(0.5, rect(-18, -70, 24, 6, cap, 3)) +
        fade(0.4, rect(-28, -140, 8, 124, '#FFFFFF', 4)),
    )
  const nozzle = (x: number) =>
    rect(x - 26, 96, 52, 66, '#C8D3DF', 8) +
    rect(x - 9, 160, 18, 44, '#8FA0B5', 4) +
    rect(x - 4, 200, 8, 46, liquid)
  // Bottles stand 110 apart, and the nozzles share x 340 and 450 with the first two full ones. The
  // belt comes after the bottles, and its rollers after the belt.
  return (
    gradient('wall', ['#DDE7F1', '#F7FAFC']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    glow(400, 250, 380, light, 0.9) +
    fade(0.5, [0, 1, 2].map((i) => rect(60 + i * 250, 250, 180, 130, '#C9DCEC', 6)).join('')) +
    rect(0, 50, 800, 54, '#AEBCCC') +
    rect(0, 50, 800, 10, '#FFFFFF') +
    [340, 450].map(nozzle).join('') +
    [10, 120, 230].map((x) => bottle(x, false)).join('') +
    [340, 450, 560, 670, 780].map((x) => bottle(x, true)).join('') +
    rect(0, 430, 800, 30, '#4A5C76') +
    rect(0, 430, 800, 6, '#7F93AC') +
    Array.from(
      { length: 14 },
      (_, i) => circle(30 + i * 58, 476, 15, '#8FA0B5') + circle(30 + i * 58, 476, 6, '#DDE7F1'),
    ).join('') +
    rect(0, 492, 800, 108, '#B9C7D8') +
    fade(0.3, line('M0 540H800', '#FFFFFF', 6))
  )
}
