/*
 * Builds SVG fragments of desks seen from above, each returned as one string. Pieces are simply
 * concatenated, and SVG paints in document order, so the desk top comes first and later pieces
 * cover earlier ones. Objects are drawn around their own origin and handed to turned with a
 * position and an angle, which keeps their inner coordinates independent of the place on the desk.
 * Only the bills draw on a seeded generator; the rest follows from the arguments alone.
 */
import { circle, ellipse, fade, line, path, randomFrom, rect, text } from '../svg'
import type { Table } from './tables'
import { coffee, pencil, sheet, top, turned } from './tabletop'

/** The plan of a building with ruler and pencil. */
export function blueprint(table: Table, color = '#1F4E96'): string {
  // The outline is 460 by 300 around the origin. Gaps in the inner walls are doorways of 50 units,
  // such as x = 80 from y = -60 to -10, and the radius 50 arcs below start at these gaps, so move
  // both together.
  const walls =
    'M-230-150H230V150H-230zM-60-150V-10M-60 40V150M80-150V-60M80-10V150M80 30H230M-230 30H-110M-230-40H-130'
  // Seven lines from x = -220 to -142 and y = 44 to 140, which keeps them between the walls at y =
  // 30 and 150.
  const stairs = Array.from({ length: 7 }, (_, i) => `M${-220 + i * 13} 44v96`).join('')
  return (
    top(table) +
    turned(
      400,
      300,
      -6,
      sheet(620, 430, color) +
        fade(
          0.16,
          line(
            Array.from(
              { length: 14 },
              (_, i) => `M${-290 + i * 44}-205V205M-300 ${-190 + i * 29}H300`,
            ).join(''),
            '#FFFFFF',
            2,
          ),
        ) +
        line(walls, '#FFFFFF', 8) +
        fade(
          0.8,
          line(`${stairs}M80-60a50 50 0 0 1 50 50M-60-10a50 50 0 0 0-50 50`, '#FFFFFF', 3),
        ) +
        fade(0.8, line('M-250-176H250M-250-184v16M250-184v16', '#FFFFFF', 3)) +
        fade(0.7, rect(120, 60, 70, 56, '#FFFFFF', 8) + circle(-150, -96, 26, '#FFFFFF')),
    ) +
    turned(660, 420, 62, pencil('#F2B33D')) +
    turned(
      250,
      520,
      -12,
      rect(-190, -20, 380, 44, 'rgba(255,255,255,.82)', 4) +
        line(
          Array.from({ length: 30 }, (_, i) => `M${-180 + i * 12.4}-20v${i % 5 ? 12 : 22}`).join(
            '',
          ),
          '#5A6A84',
          2,
        ),
    ) +
    coffee(712, 104)
  )
}

/** Colour samples and sketches of a package. */
export function swatches(table: Table, colors: string[]): string {
  // Cards share one pivot near their lower edge, where the small pin circle is drawn later at the
  // same 286, 440. Five colours give angles of -58, -44, -30, -16 and -2. The colour covers 236 of
  // 300 units, leaving a white strip by the pivot.
  const fan = colors.map((color, index) =>
    turned(
      286,
      440,
      -58 + index * 14,
      rect(-37, -292, 84, 300, 'rgba(30,26,34,.16)', 8) +
        rect(-42, -300, 84, 300, '#FFFFFF', 8) +
        rect(-42, -300, 84, 236, color, 8),
    ),
  )
  // Needs at least four colours, since entries 1 to 3 shade the front, side and top of the box.
  return (
    top(table) +
    turned(
      600,
      260,
      7,
      sheet(290, 380) +
        path('M-70-90h140v170h-140z', colors[1]!) +
        path('M-70-90l26-34h140l-26 34z', colors[3]!) +
        path('M70-90l26-34v170l-26 34z', colors[2]!) +
        circle(0, -10, 34, '#FFFFFF') +
        line('M-100 130h200M-100 150h130', '#C9D3E0', 7),
    ) +
    fan.join('') +
    circle(286, 440, 9, '#C5CED9') +
    turned(700, 480, 38, pencil('#537EE6')) +
    coffee(100, 110, 52)
  )
}

/** Brush, ink and a written sheet. */
export function calligraphy(table: Table, words: string): string {
  // Longer texts shrink to fit the 530 high sheet: four characters take 3 * 116 + 112 = 460.
  const [size, gap] = words.length > 2 ? [112, 116] : [176, 186]
  // Centres the column on the origin, then lowers each character by 0.36 of its size because SVG
  // places text by its baseline. Two characters land at about y = -30 and 156.
  const written = [...words]
    .map((word, index) =>
      text(word, {
        x: 0,
        y: (index - (words.length - 1) / 2) * gap + size * 0.36,
        size,
        color: '#22222A',
        bold: true,
        centered: true,
      }),
    )
    .join('')
  // The small red square is placed in scene coordinates, not inside the sheet's group, so it won't
  // follow if the sheet is moved or turned.
  return (
    top(table) +
    rect(214, -20, 372, 640, '#B23A34') +
    fade(0.2, line('M236-10V610M564-10V610', '#FFFFFF', 3)) +
    turned(400, 300, 0, sheet(290, 530, '#FBF7EC') + written) +
    fade(0.85, rect(488, 500, 36, 36, '#C8322B', 4)) +
    turned(
      676,
      300,
      24,
      rect(-13, -170, 26, 250, 'rgba(30,26,34,.2)', 12) +
        rect(-17, -176, 22, 236, '#8C5A34', 10) +
        rect(-19, 40, 26, 26, '#E0B65C', 5) +
        path('M-18 66h24q4 40-12 74q-16-34-12-74z', '#22222A'),
    ) +
    turned(
      116,
      230,
      0,
      rect(-64, -84, 140, 190, 'rgba(30,26,34,.24)', 16) +
        rect(-72, -94, 140, 190, '#3A3F4C', 16) +
        ellipse(-2, 10, 52, 62, '#14161C') +
        fade(0.3, ellipse(-18, -14, 16, 10, '#FFFFFF')),
    ) +
    turned(
      116,
      470,
      0,
      circle(6, 8, 56, 'rgba(30,26,34,.2)') +
        circle(0, 0, 56, '#FFFFFF') +
        circle(0, 0, 42, '#D6DEE8') +
        circle(0, 0, 42, 'rgba(70,80,100,.24)'),
    )
  )
}

/** Invoices, a calculator and glasses. */
export function accounts(table: Table, seed: number): string {
  const random = randomFrom(seed)
  // Labels end at x = 16 at most and amounts start at 66, so the two columns never meet.
  const bill = (x: number, y: number, angle: number, color: string) =>
    turned(
      x,
      y,
      angle,
      sheet(260, 340) +
        rect(-104, -142, 120, 14, color, 7) +
        line(
          Array.from(
            { length: 8 },
            (_, i) =>
              `M-104 ${-96 + i * 26}h${random(70, 120)}M66 ${-96 + i * 26}h${random(20, 40)}`,
          ).join(''),
          '#D3DAE4',
          7,
        ) +
        line('M-104 118h208', color, 4) +
        rect(46, 130, 58, 12, color, 6),
    )
  // Index 7 is column 3 of row 1, at x = 42 and y = 0; that last column is orange.
  const keys = Array.from({ length: 16 }, (_, i) =>
    rect(
      -72 + (i % 4) * 38,
      -40 + Math.floor(i / 4) * 40,
      30,
      30,
      i % 4 === 3 ? '#E8862E' : '#E9EEF5',
      6,
    ),
  )
  // The replace adds an end anchor to the first text tag, making x = 64 the right edge of the
  // number. It relies on the markup from text containing that tag.
  return (
    top(table) +
    bill(210, 250, -9, '#3E77B6') +
    bill(400, 300, 4, '#C4504A') +
    turned(
      636,
      300,
      10,
      rect(-84, -136, 184, 280, 'rgba(30,26,34,.22)', 16) +
        rect(-92, -146, 184, 280, '#34435C', 16) +
        rect(-74, -126, 148, 62, '#BFD8C8', 6) +
        text('88,600', { x: 64, y: -82, size: 34, color: '#22332A', bold: true }).replace(
          '<text',
          '<text text-anchor="end"',
        ) +
        keys.join(''),
    ) +
    turned(
      300,
      524,
      -4,
      '<g fill="rgba(255,255,255,.35)" stroke="#2B3347" stroke-width="8"><circle cx="-58" cy="0" r="42"/><circle cx="58" cy="0" r="42"/></g>' +
        line('M-17-6q17-16 34 0', '#2B3347', 8),
    ) +
    coffee(92, 492, 50)
  )
}
