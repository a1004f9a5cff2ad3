/*
 * Draws a hand that holds a phone before a room of blurred lights. The app screens are strings
 * built once, when the module loads, around the middle of the phone; `phone` picks one, enlarges
 * it a little and lays it on the casing. The grip comes from the painting order alone: palm below
 * the phone, fingers and thumb above it.
 */
import { circle, fade, gradient, line, move, path, randomFrom, rect, text } from '../svg'
import type { Table } from './tables'
import { turned } from './tabletop'

/**
 * Each screen has a ground of 184 by 360 around (0, 0). Enlarged by 1.06 it takes about 195 by 382
 * of the casing's 212 by 428, so a new screen has to keep to the same measures. Ids count for the
 * whole SVG, so a screen's gradient must not be called `room`, which the background uses.
 */
const screens = {
  live:
    gradient('app', ['#F6B7A8', '#D9667A']) +
    rect(-92, -180, 184, 360, 'url(#app)', 18) +
    circle(0, -50, 40, '#F6D2B4') +
    path('M-42-56q0-50 42-50t42 50q-40-26-84 0z', '#2B2730') +
    path('M-76 130q0-112 76-112t76 112z', '#FFFFFF') +
    path('M-28 30h56l-10 44h-36z', '#E5484D') +
    rect(-78, 84, 104, 18, 'rgba(0,0,0,.28)', 9) +
    rect(-78, 108, 84, 18, 'rgba(0,0,0,.28)', 9) +
    rect(-78, 134, 156, 32, '#FFFFFF', 16) +
    rect(-74, -168, 66, 20, 'rgba(0,0,0,.3)', 10) +
    circle(-62, -158, 5, '#FF5A4F') +
    [0, 1, 2]
      .map((i) =>
        fade(
          1 - i * 0.28,
          path(
            `M${66 - i * 8} ${60 - i * 40}q-16-14-16-24q0-10 8-10q6 0 8 7q2-7 8-7q8 0 8 10q0 10-16 24z`,
            '#FFFFFF',
          ),
        ),
      )
      .join(''),
  orders:
    rect(-92, -180, 184, 360, '#F4F7FC', 18) +
    path('M-92-162q0-18 18-18H74q18 0 18 18v70H-92z', '#1953A4') +
    text('今日订单', { x: -74, y: -136, size: 20, color: '#CFE0FA' }) +
    text('1,286', { x: -74, y: -102, size: 34, color: '#FFFFFF', bold: true }) +
    rect(-78, -74, 156, 92, '#FFFFFF', 10) +
    line('M-64 2l26-26 24 12 30-36 24 14 26-24', '#537EE6', 6) +
    [0, 1, 2]
      .map(
        (i) =>
          rect(-78, 30 + i * 48, 156, 40, '#FFFFFF', 8) +
          circle(-58, 50 + i * 48, 11, ['#F2B33D', '#4E9A86', '#E5484D'][i]!) +
          rect(-38, 44 + i * 48, 70, 8, '#C9D3E0', 4) +
          rect(48, 44 + i * 48, 20, 8, '#537EE6', 4),
      )
      .join(''),
  map:
    rect(-92, -180, 184, 360, '#E6EFE4', 18) +
    line('M-92-60H92M-92 70H92M-30-180V180M46-180V180', '#FFFFFF', 13) +
    path('M-92 130q90-40 184 0v32q0 18-18 18H-74q-18 0-18-18z', '#A9D4EC') +
    line('M-60 100L-30 70V-60L46-60V-110', '#537EE6', 9) +
    circle(-60, 100, 11, '#1953A4') +
    path('M46-112q-26-26-26-44a26 26 0 0 1 52 0q0 18-26 44z', '#E5484D') +
    circle(46, -156, 10, '#FFFFFF'),
}

/** A phone in a hand. */
export function phone({ room, lights }: Table, screen: keyof typeof screens, seed: number): string {
  // Each spot draws its opacity, x, y, radius and light in this order from one generator, so a
  // draw added or moved here changes the later spots for the same seed.
  const random = randomFrom(seed)
  // The `!` rests on `lights` having entries at 0 and 1.
  const blurred = Array.from({ length: 20 }, () =>
    fade(
      random(15, 45) / 100,
      circle(random(0, 800), random(0, 600), random(20, 60), lights[random(0, 1)]!),
    ),
  )
  // The fingers move 5 to the left for every 54 they go down, which nearly matches the phone's
  // turn of 5 degrees. If that angle changes, their step has to follow, or they no longer line up
  // with the edge.
  return (
    gradient('room', room) +
    rect(0, 0, 800, 600, 'url(#room)') +
    blurred.join('') +
    path('M470 640Q560 560 556 470L560 330q4-30 26-26q20 4 20 34v120l20 182z', '#E9BE9A') +
    path('M250 640q-20-80 20-150l70-80 60 230z', '#F0C9A6') +
    turned(
      400,
      296,
      5,
      rect(-112, -210, 224, 430, 'rgba(20,24,36,.28)', 36) +
        rect(-106, -214, 212, 428, '#171B26', 34) +
        move(0, 0, screens[screen], 1.06) +
        rect(-26, -206, 52, 9, '#171B26', 5),
    ) +
    [0, 1, 2, 3]
      .map((i) => rect(500 - i * 5, 320 + i * 54, 76, 42, i % 2 ? '#EEC4A0' : '#F0C9A6', 21))
      .join('') +
    path('M286 500q10-90 34-110q24-8 22 24q-6 46 4 100z', '#F6D2B4')
  )
}
