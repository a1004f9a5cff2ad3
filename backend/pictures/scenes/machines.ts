/*
 * Builds four pictures, 800 by 600, as strings of SVG: a circuit board, a server aisle, a control
 * panel and a tool bench. A scene makes one random source from its seed, prepares its repeated
 * parts as strings and joins them in the return expression, where what comes later is painted over
 * what came before. The draws of a scene share that one source, so adding, dropping or moving a
 * random call shifts the values that later parts receive.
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
  text,
} from '../svg'
import { figure } from './people'
import { turned } from './tabletop'

/**
 * The order in each list is ground, track, metal, since circuit unpacks them by position.
 */
const boardsColors = {
  green: ['#1F6B4F', '#2E8B68', '#D9B65B'],
  blue: ['#1D3F7A', '#2F61B0', '#DDE6F5'],
  black: ['#22262F', '#3A4150', '#E0A95B'],
} as const

/** A circuit board from near. */
export function circuit(color: keyof typeof boardsColors, seed: number): string {
  const random = randomFrom(seed)
  const [ground, track, metal] = boardsColors[color]
  const tracks = Array.from({ length: 34 }, (_, index) => {
    const y = 20 + index * 17
    const bend = random(60, 190)
    // The jog is a multiple of 17, the distance between tracks, so a shifted track lands on the
    // line of another. With index 5 and a step of 34, y goes from 105 to 139, the height of track
    // 7.
    const step = random(-3, 3) * 17
    return `M-10 ${y}H${bend}l${Math.abs(step)} ${step}H${bend + 150}M810 ${y}H${820 - bend}l-${Math.abs(step)} ${step}H${640 - bend}`
  })
  const part = () => {
    const [x, y] = [random(0, 37) * 20 + 20, random(0, 27) * 20 + 20]
    // The zone is larger than the chip with its pins, which reach from 244 to 556 across: a part
    // at x 200 ends at 234 and stays clear. A part inside the zone becomes an empty string, so
    // fewer than 46 may show.
    const isNearChip = x > 200 && x < 590 && y > 120 && y < 480
    if (isNearChip) return ''
    return (
      rect(x, y, 34, 16, random(0, 1) ? '#C9A36A' : '#4A4E59', 3) +
      rect(x, y, 7, 16, '#E7EBF0') +
      rect(x + 27, y, 7, 16, '#E7EBF0')
    )
  }
  // The offsets centre the pins on the chip, whose middle is 400 300: they run from 310 to 490
  // across and from 210 to 390 down.
  const pins = Array.from({ length: 13 }, (_, i) => {
    const at = 214 + i * 15
    return `M${at + 96} 168v-24M${at + 96} 432v24M268 ${at - 4}h-24M532 ${at - 4}h24`
  })
  return (
    rect(0, 0, 800, 600, ground) +
    fade(0.8, line(tracks.join(''), track, 6)) +
    Array.from({ length: 46 }, part).join('') +
    glow(180, 90, 420, '#FFFFFF', 0.22) +
    line(pins.join(''), metal, 7) +
    fade(0.35, rect(276, 176, 264, 264, '#000000', 8)) +
    gradient('chip', ['#3D424E', '#16191F']) +
    rect(268, 168, 264, 264, 'url(#chip)', 8) +
    fade(0.2, path('M268 176q0-8 8-8h170L268 346z', '#FFFFFF')) +
    circle(296, 196, 8, '#5A606E') +
    fade(
      0.75,
      rect(330, 272, 140, 14, '#AEB6C4', 4) +
        rect(330, 300, 96, 10, '#7D8595', 4) +
        rect(330, 322, 118, 10, '#7D8595', 4),
    ) +
    `<circle cx="120" cy="500" r="44" fill="#C5CCD6"/><circle cx="120" cy="500" r="34" fill="#E6EAEF"/>` +
    line('M100 500h40M120 480v40', '#AEB6C4', 4) +
    `<circle cx="690" cy="110" r="36" fill="#C5CCD6"/><circle cx="690" cy="110" r="27" fill="#E6EAEF"/>`
  )
}

/** An aisle between racks of servers. */
export function serverRoom(seed: number): string {
  const random = randomFrom(seed)
  const lights = ['#5CE0A0', '#5CE0A0', '#69B7FF', '#FFC65C']
  // Gives one rack in perspective towards the point 400 290. A part is the distance from that
  // point as a share of half the width, and at runs from 0 at the top of the rack to 1 at its
  // foot. With near 0.7 on the left, the near edge stands at x 120 from y 24 to 556, and the far
  // edge, at 0.546, near x 182 from about 83 to 497.
  const rack = (near: number, isLeft: boolean) => {
    const [from, to] = [near * 0.78, near]
    const x = (part: number) => (isLeft ? 400 - part * 400 : 400 + part * 400)
    const y = (part: number, at: number) => 290 + (at - 0.5) * part * 760
    const shape = `M${x(to)} ${y(to, 0)}L${x(from)} ${y(from, 0)}V${y(from, 1)}L${x(to)} ${y(to, 1)}z`
    const rows = Array.from({ length: 12 }, (_, row) => {
      const at = (row + 0.7) / 13
      return `M${x(to * 0.97)} ${Math.round(y(to * 0.97, at))}L${x(from * 1.03)} ${Math.round(y(from * 1.03, at))}`
    })
    const dots = Array.from({ length: 12 }, (_, row) => {
      // The lamp falls between 0.84 and 0.97 of near, so its centre stays between the two edges of
      // the rack.
      const part = from * 1.05 + (to - from) * (random(10, 70) / 100)
      return circle(
        Math.round(x(part)),
        Math.round(y(part, (row + 1.1) / 13)),
        Math.max(2, near * 5),
        pick(random, lights),
      )
    })
    return path(shape, '#1A2540') + line(rows.join(''), '#31436F', 3) + dots.join('')
  }
  // Each rack begins just beyond the end of the one before it: 0.4 * 0.78 is 0.312, a little over
  // 0.3. The last one, 1.25, runs off the picture on both sides.
  const depths = [0.3, 0.4, 0.53, 0.7, 0.93, 1.25]
  return (
    gradient('room', ['#0E1730', '#1E2E58', '#0E1730']) +
    rect(0, 0, 800, 600, 'url(#room)') +
    glow(400, 290, 300, '#6FA8FF', 0.8) +
    path('M306 345H494L800 600H0z', '#243766') +
    fade(0.35, path('M372 345h56L520 600H280z', '#9CC3FF')) +
    path('M330 236H470L700 0H100z', '#16213F') +
    fade(0.9, path('M385 222h30L470 60H330z', '#DCEBFF')) +
    depths.map((near) => rack(near, true) + rack(near, false)).join('') +
    figure(
      { x: 414, y: 470, height: 190 },
      { hair: '#2B2730', coat: '#DDE6F5', trousers: '#27334F' },
    )
  )
}

/** The panel of a machine with its screen. */
export function controlPanel(words: string, seed: number): string {
  const random = randomFrom(seed)
  const chart = Array.from({ length: 9 }, (_, i) => {
    // Bars grow upwards from a common foot at y 322, so the height is taken off there. The
    // percentage and the progress bar are fixed and don't follow these values.
    const height = random(34, 118)
    return rect(172 + i * 34, 322 - height, 22, height, i === 8 ? '#5CE0A0' : '#4E86D9', 3)
  })
  const button = (x: number, color: string) =>
    circle(x + 4, 476, 38, 'rgba(0,0,0,.25)') +
    circle(x, 470, 38, '#C5CED9') +
    circle(x, 470, 28, color) +
    fade(0.4, ellipse(x - 8, 460, 11, 7, '#FFFFFF'))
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

/**
 * Both tools are drawn around the point 0 0 and lengthwise along y, so that one string can be
 * placed, turned and scaled anywhere.
 */
const spanner =
  rect(-13, -110, 26, 220, '#A9B6C6', 10) +
  path('M-38-150q0-34 26-44v44l12 12 12-12v-44q26 10 26 44q0 40-38 48q-38-8-38-48z', '#C5CED9') +
  circle(0, 128, 32, '#C5CED9') +
  circle(0, 128, 17, '#5A6880')
const screwdriver =
  rect(-6, -150, 12, 170, '#D5DCE4', 3) +
  rect(-21, 16, 42, 130, '#E5722F', 14) +
  fade(0.3, line('M-9 34v94M9 34v94', '#000000', 5))

/** Tools and screws on a steel bench. */
export function tools(seed: number): string {
  const random = randomFrom(seed)
  const screws = Array.from({ length: 15 }, () => {
    const [x, y] = [random(40, 760), random(40, 560)]
    return (
      circle(x + 3, y + 4, 13, 'rgba(0,0,0,.25)') +
      circle(x, y, 13, '#DCE3EB') +
      line(`M${x - 7} ${y}h14M${x} ${y - 7}v14`, '#7D8A9C', 4)
    )
  })
  // Paints the tool twice, first faint and shifted, as its own shadow. The shift is added to the
  // position and not to the drawing, so that shadows fall the same way at any angle.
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
