/*
 * Builds SVG strings for papers that lie on a table. Each paper goes through the same helper: the
 * tabletop comes first, then one sheet, turned a few degrees, whose contents are drawn in
 * coordinates around its middle. Small print is drawn as plain horizontal strokes. The last
 * function draws no paper but sets a standing figure into a reception.
 */
import { circle, fade, line, rect, text } from '../svg'
import { figure } from './people'
import { interiors, reception } from './rooms'
import type { Table } from './tables'
import { sheet, top, turned } from './tabletop'

/** What members show to prove who they are. Names on it can't be read from afar. */

const onTable = (table: Table, angle: number, paper: string) =>
  top(table) + turned(400, 300, angle, paper)

/**
 * One stroke for each width, `step` lower than the one before. `y` is the middle of the first
 * stroke, not its top: the widths [110, 84, 126] from -44 give strokes at -44, -10 and 24.
 */
const words = (x: number, y: number, widths: number[], color: string, size = 12, step = 34) =>
  widths.map((width, row) => line(`M${x} ${y + row * step}h${width}`, color, size)).join('')

export function businessLicence(table: Table): string {
  // The larger circle has to come first, because SVG paints in order and the smaller one would
  // vanish beneath it.
  const emblem = circle(0, -176, 26, '#D8433F') + circle(0, -176, 17, '#F2C14E')
  return onTable(
    table,
    -3,
    sheet(640, 460, '#FBF7EA') +
      `<rect x="-302" y="-212" width="604" height="424" fill="none" stroke="#C9A45C" stroke-width="6"/>` +
      `<rect x="-292" y="-202" width="584" height="404" fill="none" stroke="#E4D0A0" stroke-width="2"/>` +
      emblem +
      text('营业执照', { x: 0, y: -96, size: 52, color: '#2B2B2B', bold: true, centered: true }) +
      words(-262, -44, [52, 52, 52, 52, 52], '#B9A988', 10) +
      words(-186, -44, [196, 150, 120, 168, 210], '#6B6557', 10) +
      words(60, -44, [52, 52, 52], '#B9A988', 10) +
      words(136, -44, [110, 84, 126], '#6B6557', 10) +
      `<circle cx="196" cy="118" r="52" fill="none" stroke="#D8433F" stroke-width="6" opacity=".75"/>` +
      fade(0.75, text('★', { x: 196, y: 136, size: 50, color: '#D8433F', centered: true })),
  )
}

export function visitingCard(table: Table, color: string): string {
  return onTable(
    table,
    5,
    sheet(540, 310) +
      rect(-270, -155, 22, 310, color, 4) +
      circle(190, -88, 34, color) +
      line('M174-86l12 12 22-26', '#FFFFFF', 8) +
      words(-206, -92, [132], '#2B2B2B', 26) +
      words(-206, -48, [92], color, 13) +
      words(-206, 26, [288, 236, 324], '#9AA3B2', 11),
  )
}

/** A member beside the sign of the company. */
export function atTheSign(interior: keyof typeof interiors): string {
  const clothes = { hair: '#2A2522', coat: '#2F4F86', trousers: '#2B3040' }
  // The figure comes last so that it stands in front of the room. With its feet at 580 and a
  // height of 400, its head ends near y = 181.
  return reception(interiors[interior]) + figure({ x: 708, y: 580, height: 400 }, clothes)
}
