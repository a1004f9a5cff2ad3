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
import type { Table } from './tables'

/** Things on a table, seen from above or held in a hand. */

export function top({ top: colors }: Table): string {
  return (
    gradient('top', colors) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(170, 80, 460, '#FFFFFF', 0.35)
  )
}

export const turned = (x: number, y: number, angle: number, body: string) =>
  `<g transform="translate(${x} ${y}) rotate(${angle})">${body}</g>`

export const sheet = (width: number, height: number, color = '#FFFFFF') =>
  rect(-width / 2 + 8, -height / 2 + 12, width, height, 'rgba(30,26,34,.2)', 4) +
  rect(-width / 2, -height / 2, width, height, color, 4)

const pencil = (color: string) =>
  rect(-8, -128, 16, 30, '#F4A7A0', 6) +
  rect(-8, -104, 16, 180, color) +
  fade(0.25, rect(2, -104, 6, 180, '#000000')) +
  path('M-8 76h16L0 112z', '#F0D9B5') +
  path('M-3 98h6L0 112z', '#2B3347')

const coffee = (x: number, y: number, size = 58) =>
  circle(x + 6, y + 9, size, 'rgba(30,26,34,.2)') +
  circle(x, y, size, '#FFFFFF') +
  circle(x, y, size * 0.78, '#6F4328') +
  fade(0.5, ellipse(x - size * 0.2, y - size * 0.24, size * 0.3, size * 0.16, '#D9A56E'))

/** The plan of a building with ruler and pencil. */
export function blueprint(table: Table, color = '#1F4E96'): string {
  const walls =
    'M-230-150H230V150H-230zM-60-150V-10M-60 40V150M80-150V-60M80-10V150M80 30H230M-230 30H-110M-230-40H-130'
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
  const [size, gap] = words.length > 2 ? [112, 116] : [176, 186]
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
  const random = randomFrom(seed)
  const blurred = Array.from({ length: 20 }, () =>
    fade(
      random(15, 45) / 100,
      circle(random(0, 800), random(0, 600), random(20, 60), lights[random(0, 1)]!),
    ),
  )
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

/** A trophy and a certificate. */
export function award(table: Table, words: string): string {
  const { room } = table
  const rays = Array.from({ length: 14 }, (_, i) => {
    const angle = (i / 14) * Math.PI * 2
    const [x, y] = [Math.cos(angle) * 620, Math.sin(angle) * 620]
    const [u, v] = [Math.cos(angle + 0.2) * 620, Math.sin(angle + 0.2) * 620]
    return `M300 240L${Math.round(300 + x)} ${Math.round(240 + y)}L${Math.round(300 + u)} ${Math.round(240 + v)}z`
  })
  return (
    gradient('room', room) +
    gradient('gold', ['#FFE9A8', '#E9B23C', '#B97F1E']) +
    gradient('top', table.top) +
    rect(0, 0, 800, 600, 'url(#room)') +
    fade(0.16, path(rays.join(''), '#FFF3CF')) +
    glow(300, 240, 320, '#FFE6A0', 0.8) +
    rect(0, 470, 800, 130, 'url(#top)') +
    fade(0.25, ellipse(300, 500, 130, 14, '#1E1A22')) +
    line('M214 150q-76-6-66 60q10 60 84 66M386 150q76-6 66 60q-10 60-84 66', '#D99F2E', 17) +
    path('M196 112H404Q404 300 326 326V380H274V326Q196 300 196 112z', 'url(#gold)') +
    fade(0.4, path('M222 124h30q0 130 30 186Q226 260 222 124z', '#FFFFFF')) +
    ellipse(300, 112, 104, 17, '#FFF0BE') +
    path('M300 158l16 34 38 5-28 26 7 38-33-18-33 18 7-38-28-26 38-5z', '#FFFFFF') +
    path('M244 380H356L372 424H228z', 'url(#gold)') +
    rect(206, 424, 188, 74, '#4B342A', 8) +
    rect(244, 444, 112, 30, '#E9B23C', 4) +
    turned(
      610,
      330,
      4,
      rect(-136, -104, 290, 220, 'rgba(30,26,34,.25)', 6) +
        rect(-145, -114, 290, 220, '#B8862F', 6) +
        rect(-131, -100, 262, 192, '#FFFDF5') +
        text('荣誉证书', { x: 0, y: -48, size: 34, color: '#B3261E', bold: true, centered: true }) +
        text(words, { x: 0, y: 2, size: 25, color: '#34435C', centered: true }) +
        line('M-96 34h192M-96 54h110', '#D9CDB4', 6) +
        circle(86, 62, 22, '#D8433F'),
    )
  )
}

/** Flowers in paper, 600 wide and 800 high. */
export function bouquet(ground: [string, string], petals: string[], seed: number): string {
  const random = randomFrom(seed)
  const rose = (x: number, y: number, size: number) => {
    const color = petals[random(0, petals.length - 1)]!
    return (
      circle(x, y, size, color) +
      fade(
        0.2,
        path(
          `M${x - size} ${y}a${size} ${size} 0 0 0 ${size * 2} 0q-${size}  ${size * 0.7} -${size * 2} 0z`,
          '#000000',
        ),
      ) +
      fade(
        0.5,
        line(
          `M${x - size * 0.5} ${y - size * 0.1}q${size * 0.5}-${size * 0.7} ${size} 0q-${size * 0.4} ${size * 0.5} -${size * 0.7} ${size * 0.1}`,
          '#FFFFFF',
          4,
        ),
      )
    )
  }
  const leaves = Array.from({ length: 22 }, (_, i) => {
    const angle = Math.PI * (1.02 + (i / 21) * 0.96)
    return `<ellipse cx="0" cy="-232" rx="19" ry="48" fill="${i % 2 ? '#5E9A74' : '#3F7D5D'}" transform="translate(300 350) rotate(${Math.round((angle * 180) / Math.PI + 90)})"/>`
  })
  const roses = Array.from({ length: 44 }, (_, i) => {
    const [turn, reach] = [i * 2.4, Math.sqrt(i) * 28]
    return { x: 300 + Math.cos(turn) * reach, y: 300 + Math.sin(turn) * reach * 0.86 }
  }).sort((one, other) => one.y - other.y)
  const small = Array.from({ length: 40 }, () =>
    circle(random(110, 490), random(110, 420), random(4, 8), '#FFFFFF'),
  )
  return (
    gradient('ground', ground) +
    rect(0, 0, 600, 800, 'url(#ground)') +
    glow(180, 140, 360, '#FFFFFF', 0.7) +
    leaves.join('') +
    path('M60 330Q300 420 540 330L352 760Q300 790 248 760z', '#F6EFE4') +
    roses.map(({ x, y }) => rose(Math.round(x), Math.round(y), random(26, 38))).join('') +
    fade(0.8, small.join('')) +
    path('M60 330Q180 470 300 480Q420 470 540 330L352 700H248z', '#EADBC8') +
    fade(0.35, path('M60 330Q180 470 300 480L260 700H248z', '#FFFFFF')) +
    path('M240 620h120l8 44H232z', petals[0]!) +
    path(
      'M300 640q-70-50-100-20t100 20q70-50 100-20t-100 20zM292 650l-40 110 24-6 12 22 16-120zM308 650l40 110-24-6-12 22-16-120z',
      petals[0]!,
    )
  )
}
