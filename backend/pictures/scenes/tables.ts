/*
 * Draws table scenes as SVG strings on a ground coloured by a Table. Two pictures look across the
 * table: they start from setting, which paints the blurred room and the table top, and then add
 * objects and steam. The other two look from above and paint a full-size ground of their own.
 * Later pieces cover earlier ones, so a shadow has to come before the thing that casts it.
 */
import { circle, ellipse, fade, glow, gradient, line, move, path, randomFrom, rect } from '../svg'
import { teaSet } from './rooms'

/** Colours of a table top and of the blurred room behind it. */
export interface Table {
  room: string[]
  top: [far: string, near: string]
  lights: string[]
}

/**
 * satisfies checks the entries against Table but keeps the three keys in the type, so a misspelt
 * name is a compile error.
 */
export const tables = {
  walnut: {
    room: ['#4B3A34', '#8A6A55', '#C59F7C'],
    top: ['#A87B54', '#7C553A'],
    lights: ['#FFD9A0', '#FFB870'],
  },
  birch: {
    room: ['#BFD3E2', '#DCE7EC', '#F2EFE6'],
    top: ['#EFD9B8', '#D9B98D'],
    lights: ['#FFFFFF', '#FFF0CC'],
  },
  marble: {
    room: ['#8FA6A0', '#BED0C8', '#E6EEE8'],
    top: ['#F4F5F5', '#D6DCDD'],
    lights: ['#FFFFFF', '#DDF0D8'],
  },
} satisfies Record<string, Table>

/**
 * edge is the y where the room ends and the table begins. Light spots keep their centre at least
 * 60 above it and have a radius of at most 46, so at 380 the lowest ends at 366. Only the first
 * two lights are used, and both must exist.
 */
export function setting({ room, top, lights }: Table, seed: number, edge = 380): string {
  const random = randomFrom(seed)
  const blurred = Array.from({ length: 16 }, () =>
    fade(
      random(15, 40) / 100,
      circle(random(0, 800), random(0, edge - 60), random(14, 46), lights[random(0, 1)]!),
    ),
  )
  return (
    gradient('room', room) +
    gradient('top', top) +
    rect(0, 0, 800, edge, 'url(#room)') +
    blurred.join('') +
    rect(0, edge, 800, 600 - edge, 'url(#top)') +
    fade(0.25, rect(0, edge, 800, 4, '#FFFFFF'))
  )
}

/**
 * x and y are the foot of the left strand. t mirrors the bend before it, which makes an S: from y
 * 380 the left strand rises to 292, and the right one goes from 374 to 296.
 */
export function steam(x: number, y: number): string {
  return fade(
    0.5,
    line(`M${x} ${y}q-16-22 0-44t0-44M${x + 24} ${y - 6}q-14-20 0-40t0-38`, '#FFFFFF', 6),
  )
}

/**
 * width is the horizontal radius, not the full width: 250 at x 340 reaches from 90 to 590.
 */
export function shadow(x: number, y: number, width: number): string {
  return fade(0.22, ellipse(x, y, width, width * 0.12, '#1E1A22'))
}

export function coffeeAndLaptop(table: Table, seed: number): string {
  return (
    setting(table, seed) +
    shadow(340, 508, 250) +
    rect(170, 214, 340, 232, '#2E3646', 14) +
    gradient('screen', ['#3F78C9', '#8FB8EA']) +
    rect(182, 226, 316, 206, 'url(#screen)', 4) +
    fade(0.9, rect(204, 250, 130, 86, '#FFFFFF', 8) + rect(350, 250, 126, 86, '#FFFFFF', 8)) +
    line('M218 318l26-24 24 12 44-38', '#537EE6', 6) +
    path('M368 322v-26h18v26zM396 322v-46h18v46zM424 322v-34h18v34z', '#F0A95B') +
    fade(0.6, rect(204, 354, 272, 12, '#FFFFFF', 6) + rect(204, 378, 180, 12, '#FFFFFF', 6)) +
    path('M170 446H510L566 500Q568 508 556 508H124Q112 508 114 500z', '#D9DEE6') +
    path('M192 456H488L508 480H172z', '#AEB7C5') +
    shadow(646, 512, 84) +
    ellipse(640, 500, 88, 18, '#F7F4EE') +
    path('M580 396H700Q700 494 664 496H616Q580 494 580 396z', '#FFFFFF') +
    path('M660 396H700Q700 494 664 496H640Q664 470 660 396z', '#E4DFD6') +
    line('M702 416q36 0 32 30q-4 24-40 24', '#FFFFFF', 11) +
    ellipse(640, 396, 60, 12, '#EDE6DA') +
    ellipse(640, 398, 50, 8, '#7A4B2B') +
    steam(626, 380)
  )
}

/**
 * The leaves start on the lower and left edges of the picture and come last, so they seem to reach
 * in from outside, in front of the tea set.
 */
export function afternoonTea(table: Table, seed: number): string {
  return (
    setting(table, seed) +
    shadow(400, 500, 330) +
    teaSet(400, 494, 2.3) +
    steam(392, 300) +
    path('M40 600q40-120 140-140q-10 90-110 140z', '#5E8F66') +
    path('M0 560q60-70 130-64q-30 60-120 90z', '#47795A')
  )
}

/** A round table set for guests, seen from above. */
export function banquet(table: Table, seed: number): string {
  const random = randomFrom(seed)
  const dishes = ['#D9604C', '#7FA858', '#E6B04A', '#B5623C', '#EBD9B0', '#8C4A3A', '#5E9A74']
  // Spreads count drawings evenly round (400, 300), clockwise from the right because y grows
  // downwards; turn is in radians. With 9, radius 306 and turn 0.3 the first lands at (692, 390).
  // Only the place moves round; the drawing itself stays upright.
  const around = (count: number, radius: number, draw: (index: number) => string, turn = 0) =>
    Array.from({ length: count }, (_, index) => {
      const angle = turn + (index / count) * Math.PI * 2
      return move(
        Math.round(400 + Math.cos(angle) * radius),
        Math.round(300 + Math.sin(angle) * radius),
        draw(index),
      )
    }).join('')
  // A bit lies at most 31 from the centre and has a radius of up to 11, so it ends at about 42,
  // inside the plate's 46.
  const dish = (index: number) => {
    const food = dishes[index % dishes.length]!
    const bits = Array.from({ length: 9 }, () =>
      circle(random(-22, 22), random(-22, 22), random(6, 11), food),
    )
    return (
      circle(0, 0, 46, '#FFFFFF') +
      circle(0, 0, 35, '#EEF0F2') +
      bits.join('') +
      fade(0.35, circle(-8, -8, 9, '#FFFFFF') + circle(12, 6, 6, '#FFFFFF'))
    )
  }
  return (
    gradient('cloth', ['#B9342F', '#8C1F22']) +
    rect(0, 0, 800, 600, table.top[1]) +
    circle(400, 306, 372, 'rgba(0,0,0,.18)') +
    circle(400, 300, 366, 'url(#cloth)') +
    around(
      9,
      306,
      () =>
        circle(0, 0, 40, '#FFFFFF') + circle(0, 0, 27, '#E9ECEF') + circle(48, -22, 13, '#F5E9C9'),
      0.3,
    ) +
    circle(400, 300, 226, 'rgba(0,0,0,.16)') +
    circle(400, 296, 222, '#F2DFC2') +
    fade(0.4, circle(400, 296, 212, '#FFF7E8')) +
    around(7, 148, dish) +
    circle(400, 300, 60, '#FFFFFF') +
    circle(400, 300, 47, '#F0C56A') +
    fade(0.5, circle(390, 290, 16, '#FFFFFF')) +
    glow(250, 120, 360, '#FFE6B0', 0.28)
  )
}

/** A signed contract with pen and seal, seen from above. */
export function contract(table: Table): string {
  const text = Array.from(
    { length: 9 },
    (_, row) => `M-120 ${-96 + row * 24}h${row % 4 === 3 ? 130 : 236}`,
  )
  // translate stands before rotate, so a group turns about its own origin and that origin lands at
  // the given point.
  return (
    gradient('top', table.top) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(160, 80, 460, '#FFFFFF', 0.35) +
    `<g transform="translate(400 300) rotate(-9)">` +
    rect(-164, -206, 340, 440, 'rgba(30,26,34,.2)', 6) +
    rect(-172, -218, 340, 440, '#EDF1F6', 6) +
    rect(-166, -222, 340, 440, '#FFFFFF', 6) +
    rect(-70, -176, 146, 16, '#3F4A5E', 8) +
    line(text.join(''), '#D3DAE4', 8) +
    line('M-110 176q20-40 34-10t34-12 26 10 34-14', '#1953A4', 5) +
    fade(
      0.85,
      `<circle cx="106" cy="160" r="38" fill="none" stroke="#D8433F" stroke-width="6"/>` +
        path('M106 138l6 15 16 1-12 10 4 16-14-9-14 9 4-16-12-10 16-1z', '#D8433F'),
    ) +
    '</g>' +
    `<g transform="translate(590 380) rotate(38)">` +
    rect(-6, -150, 26, 250, 'rgba(30,26,34,.2)', 12) +
    rect(-13, -156, 26, 200, '#22304A', 12) +
    rect(-13, 20, 26, 10, '#E0B65C') +
    path('M-12 44H12L2 96h-4z', '#E0B65C') +
    rect(8, -140, 6, 84, '#E0B65C', 3) +
    '</g>' +
    circle(130, 470, 66, 'rgba(30,26,34,.18)') +
    circle(124, 462, 64, '#FFFFFF') +
    circle(124, 462, 50, '#6F4328') +
    fade(0.5, path('M96 450q28-26 58 0q-10 34-30 34t-28-34z', '#D9A56E'))
  )
}
