/*
 * Draws a child's picture on a sheet of paper and lays five crayons below it. The pictures are
 * strings put together once at load from shared figures, and the caller picks one by its key. All
 * of them use coordinates centred on the middle of the sheet, so they fit the same nested
 * viewport.
 */
import { circle, fade, line, move, path, rect } from '../svg'
import type { Table } from './tables'
import { sheet, top, turned } from './tabletop'

const sun =
  circle(0, 0, 34, '#F6C453') +
  line(
    'M0-46v-22M0 46v22M-46 0h-22M46 0h22M-33-33l-15-15M33 33l15 15M33-33l15-15M-33 33l-15 15',
    '#F6C453',
    8,
  )
/**
 * Scaling happens around the local origin, with the feet 32 units below it, so smaller people end
 * slightly higher: y = 162 at size 1, about 150 at 0.62.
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
 * Keys double as the allowed values of the drawing parameter. In the office, windows 0, 5 and 10
 * are lit, which forms a diagonal over the rows of four.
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
  // Viewport and viewBox have equal sizes, so units stay unscaled while strokes past the paper's
  // edge are clipped. Crayon angles run from -50 to 74 in steps of 31.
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
