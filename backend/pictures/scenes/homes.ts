/*
 * Draws interiors as strings of SVG shapes, in a space 800 wide and 600 high. Each scene returns
 * one long chain of pieces that runs from the back of the room to the front, so the order of the
 * chain decides what hides what. Colours come from the interior or mood passed in, or from fixed
 * values for props and people. Scenes that take a seed make one random generator from it and share
 * it among their helpers, so adding, removing or moving a draw also changes the details drawn
 * after it.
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
import type { Mood } from './moods'
import { figure } from './people'
import { roundness, subjects } from './products'
import { cityWindow, pendant, plant, shell, type Interior } from './rooms'

/** A sofa, a lamp and pictures in a show flat. */
export function livingRoom(interior: Interior): string {
  const { wood, fabric, dark, view } = interior
  // The curtains follow the window so that they cover its sides at x 40 and 290. The floor shadow
  // comes before the sofa, the arms come after the seat, and the cushions turn about roughly their
  // own centres. The lamp's glow is laid down first and stays behind the shade.
  return (
    shell(interior, 410) +
    cityWindow(view, 40, 60, 250, 270) +
    fade(0.85, path('M20 44h40q-6 180 6 330H20zM270 44h46q10 170-2 330h-44z', '#FFFFFF')) +
    rect(400, 86, 130, 160, dark, 4) +
    rect(410, 96, 110, 140, '#F7F3EA') +
    circle(465, 150, 30, fabric) +
    path('M410 236v-40q50-46 110-10v50z', wood) +
    rect(552, 120, 92, 112, dark, 4) +
    rect(560, 128, 76, 96, '#F7F3EA') +
    line('M576 206l18-52 14 34 14-24', fabric, 5) +
    ellipse(430, 516, 340, 44, '#F1EADF') +
    fade(0.2, ellipse(470, 470, 260, 20, '#1E2233')) +
    rect(250, 296, 420, 120, fabric, 34) +
    fade(0.12, rect(262, 306, 396, 50, '#FFFFFF', 24)) +
    rect(232, 372, 456, 74, fabric, 26) +
    fade(0.14, rect(232, 412, 456, 34, '#000000', 17)) +
    rect(214, 346, 62, 104, fabric, 26) +
    rect(644, 346, 62, 104, fabric, 26) +
    `<g transform="rotate(-12 330 350)">${rect(296, 318, 70, 64, '#F2C877', 12)}</g>` +
    `<g transform="rotate(9 600 350)">${rect(560, 316, 70, 66, '#FFFFFF', 12)}</g>` +
    line('M250 448v18M670 448v18', dark, 9) +
    glow(742, 216, 150, '#FFE4A8', 0.9) +
    line('M742 250V470M718 472h48', dark, 7) +
    path('M708 250l16-70h36l16 70z', '#FFF1CF') +
    ellipse(420, 520, 128, 22, wood) +
    line('M340 530v40M500 530v40', dark, 7) +
    rect(386, 498, 60, 12, '#C4604A', 3) +
    rect(392, 488, 50, 10, '#F4F1EA', 3) +
    plant(150, 486, 1.05)
  )
}

/** A bed before a large window, with mountains behind it. */
export function guestRoom({ wood, fabric, dark, floor, wall }: Interior, mood: Mood): string {
  // This room paints its own wall and floor, because the window fills most of the wall. The inner
  // svg has a viewBox equal to its place and size, so the mountains keep the scene's coordinates
  // while anything outside the glass is cut off: the left mist starts at x 50, ten before the
  // window. The frame then covers the cut edge, and the blanket follows the pillows and mattress
  // to lie over them.
  return (
    gradient('wall', wall) +
    gradient('floor', floor) +
    gradient('sky', mood.sky) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    rect(60, 40, 680, 330, 'url(#sky)') +
    glow(560, 150, 160, mood.light) +
    `<svg x="60" y="40" width="680" height="330" viewBox="60 40 680 330">` +
    fade(0.6, path('M60 300L170 190 260 260 380 150 500 250 620 180 740 280V370H60z', mood.far)) +
    path('M60 370V310Q200 250 340 300T740 290V370z', mood.middle) +
    fade(0.5, ellipse(240, 286, 190, 13, '#FFFFFF') + ellipse(560, 268, 170, 10, '#FFFFFF')) +
    '</svg>' +
    line('M60 40H740V370H60zM286 40V370M514 40V370', wood, 12) +
    fade(0.9, path('M30 24h64q-8 190 8 360H30zM770 24h-64q8 190-8 360h72z', '#FBF8F1')) +
    rect(0, 400, 800, 200, 'url(#floor)') +
    fade(0.2, ellipse(420, 566, 330, 22, '#1E2233')) +
    rect(170, 330, 480, 90, wood, 14) +
    rect(150, 430, 520, 120, '#FFFFFF', 24) +
    rect(200, 384, 170, 66, '#FFFFFF', 26) +
    rect(450, 384, 170, 66, '#FFFFFF', 26) +
    fade(0.12, rect(210, 428, 150, 18, '#1E2233', 9) + rect(460, 428, 150, 18, '#1E2233', 9)) +
    path('M150 478q130 20 260 2t260 0v50q0 24-24 24H174q-24 0-24-24z', fabric) +
    fade(0.15, path('M150 520q130 20 260 2t260 0v10q0 22-24 22H174q-24 0-24-22z', '#000000')) +
    rect(696, 440, 78, 90, wood, 6) +
    glow(735, 392, 90, '#FFE4A8', 0.9) +
    path('M712 404l10-38h26l10 38z', '#FFF1CF') +
    line('M735 404v34', dark, 5) +
    rect(40, 486, 84, 46, wood, 8) +
    line('M82 486v-24M82 462q-18-26-30-16M82 462q20-30 34-16M82 462v-34', '#4E8A68', 6)
  )
}

/** Fresh plaster, a ladder and paint. */
export function renovation(interior: Interior, seed: number): string {
  const random = randomFrom(seed)
  // These are the only random draws in this scene, 26 spots with five draws each, kept to the
  // floor between y 480 and 590.
  const splashes = Array.from({ length: 26 }, () =>
    ellipse(random(20, 780), random(480, 590), random(4, 13), random(2, 5), '#FFFFFF'),
  )
  // Each rung is 14 wider than the one above, to follow the spreading rails: the first runs from
  // 252 to 308 at y 250, the last from 217 to 343 at y 480.
  const rungs = [0, 1, 2, 3, 4, 5]
    .map((i) => `M${212 - i * 7 + 40} ${250 + i * 46}H${268 + i * 7 + 40}`)
    .join('')
  // The fresh colour starts at x 330, with a pale ragged strip along its edge, and the window
  // comes after it so that the paint does not cover the glass. The rungs are appended to the path
  // of the rails, which gives the ladder a single stroke and colour.
  return (
    shell(interior, 430) +
    path('M330 0H800V430H330z', interior.fabric) +
    fade(0.25, path('M330 0q16 60-6 110t8 120-10 110 8 90h24V0z', '#FFFFFF')) +
    cityWindow(interior.view, 520, 90, 200, 200) +
    fade(0.7, splashes.join('')) +
    line('M30 428H800', '#FFFFFF', 14) +
    line(`M272 220L204 524M288 220L356 524${rungs}`, '#E5A03A', 11) +
    figure(
      { x: 300, y: 386, height: 240 },
      { hair: '#F2C14E', coat: '#F4F6FA', trousers: '#3E5C8A' },
    ) +
    line('M338 206L404 150', '#8C6240', 8) +
    `<g transform="rotate(-40 410 144)">${rect(388, 122, 78, 30, '#FFFFFF', 12)}</g>` +
    [
      ['#E8862E', 470],
      ['#3E77B6', 566],
      ['#F4F1EA', 650],
    ]
      .map(([color, x]) => {
        // The pairs mix text and numbers, so TypeScript sees either type in both places; Number
        // and String settle which is which. The paint's surface centres on at + 37, half of the
        // bucket's upper width of 74.
        const at = Number(x)
        return (
          path(`M${at} 490h74l-6 76h-62z`, '#C9D3DF') +
          ellipse(at + 37, 490, 37, 10, String(color)) +
          path(`M${at + 12} 494q4 36 14 36t8-34z`, String(color))
        )
      })
      .join('') +
    rect(60, 520, 130, 30, '#D9C4A8', 4) +
    rect(74, 492, 104, 28, '#E7D8C4', 4)
  )
}

/** The counter of a café, with its machine and the menu. */
export function cafe(interior: Interior, seed: number): string {
  const random = randomFrom(seed)
  const { wood, dark, fabric } = interior
  const menu = ['拿铁 26', '美式 22', '手冲 38', '可颂 18']
  // The lookup relies on random giving whole numbers with both ends included, here 0 to 2 for
  // three colours. The cake's base is at y 452, level with the top of the tray.
  const cake = (x: number) =>
    path(`M${x} 452h56v-26q-28-18-56 0z`, ['#F2DCD6', '#8C5A34', '#F6D98A'][random(0, 2)]!) +
    circle(x + 28, 416, 8, '#E5484D')
  // The counter comes after the barista and the machine and hides what reaches below y 386. The
  // cups are 34 high and start 86 to 94 below their row's offset, so their feet land between 120
  // and 128, on the board and never above it. Cups take their random values before the cakes do,
  // since the chain is evaluated from left to right.
  return (
    shell(interior, 440) +
    rect(70, 50, 250, 190, dark, 8) +
    menu
      .map((row, index) => text(row, { x: 100, y: 100 + index * 40, size: 26, color: '#F4EFE6' }))
      .join('') +
    [0, 1]
      .map(
        (row) =>
          rect(370, 120 + row * 90, 380, 12, wood) +
          Array.from({ length: 9 }, (_, i) =>
            rect(
              384 + i * 40,
              86 + row * 90 + random(0, 8),
              26,
              34,
              ['#F4F1EA', '#C4604A', '#6B4B33', fabric][random(0, 3)]!,
              5,
            ),
          ).join(''),
      )
      .join('') +
    [180, 400, 620].map((x) => pendant(x, 20, dark)).join('') +
    figure(
      { x: 430, y: 560, height: 300 },
      { hair: '#2B2730', coat: '#F4F6FA', trousers: '#34435C' },
    ) +
    path('M398 330h64v130h-64z', '#2F6B55') +
    rect(500, 270, 210, 116, '#D5DCE4', 14) +
    rect(500, 270, 210, 26, '#8E9AAA', 12) +
    rect(520, 330, 46, 16, dark, 4) +
    rect(600, 330, 46, 16, dark, 4) +
    path('M526 362h34l-4 24h-26zM606 362h34l-4 24h-26z', '#FFFFFF') +
    line('M690 300v50q20 10 18 30', '#8E9AAA', 7) +
    rect(0, 386, 800, 26, wood) +
    rect(0, 412, 800, 188, '#F4EFE6') +
    fade(
      0.5,
      line(Array.from({ length: 20 }, (_, i) => `M${i * 42} 416V600`).join(''), '#DDD2C0', 4),
    ) +
    rect(60, 400, 290, 78, 'rgba(255,255,255,.75)', 8) +
    [80, 146, 212, 278].map(cake).join('') +
    rect(60, 452, 290, 8, '#C79A63') +
    plant(748, 396, 0.5)
  )
}

/** A backdrop with lights and a camera. */
export function photoStudio(color: string, shown: keyof typeof subjects): string {
  // The same markup is used twice, once large on the backdrop and once on the camera's screen.
  const subject = subjects[shown]
  // The stand is drawn around x 0 and then moved; only the lamp head turns, about its joint at y
  // 210. Opposite angles make the two lamps mirror each other.
  const light = (x: number, turn: number) =>
    move(
      x,
      0,
      line('M0 220V560M0 500l-40 62M0 500l40 62', '#2B3347', 7) +
        `<g transform="translate(0 210) rotate(${turn})">${rect(-62, -46, 124, 92, '#2B3347', 8)}${rect(-54, -38, 108, 76, '#FFFDF3', 6)}</g>`,
    )
  // The product's 600 units are shown at 300, half size. On the camera a viewBox of 80 80 440 440
  // trims 80 from each side, so the product fills more of the small screen. The camera and its
  // tripod come last because they stand nearest to the viewer.
  return (
    roundness +
    gradient('room', ['#3B4358', '#262D3F']) +
    rect(0, 0, 800, 600, 'url(#room)') +
    gradient('paper', [color, '#FFFFFF']) +
    line('M190 60H610', '#8FA0B5', 12) +
    path('M206 64H594V430Q594 500 660 560H140Q206 500 206 430z', 'url(#paper)') +
    glow(400, 280, 260, '#FFFFFF', 0.7) +
    fade(0.18, ellipse(400, 478, 120, 14, '#1E2233')) +
    move(252, 192, `<svg width="300" height="300" viewBox="0 0 600 600">${subject}</svg>`) +
    light(96, 28) +
    light(704, -28) +
    glow(120, 220, 170, '#FFF6DA', 0.65) +
    glow(680, 220, 170, '#FFF6DA', 0.65) +
    line('M400 540L340 620M400 540L460 620M400 540V620', '#11151F', 9) +
    rect(330, 462, 140, 88, '#171B26', 14) +
    rect(372, 446, 56, 22, '#171B26', 6) +
    rect(346, 478, 108, 58, '#DCE9FB', 4) +
    move(372, 478, `<svg width="58" height="58" viewBox="80 80 440 440">${subject}</svg>`)
  )
}

/** Children paint at low tables. */
export function paintingClass(interior: Interior, seed: number): string {
  const random = randomFrom(seed)
  const paints = ['#E5484D', '#F6C453', '#4E9A86', '#3E77B6', '#E07BA5', '#8A5A9C']
  // The upper bound of 5 is the last index of paints and must change along with the list.
  const pick = () => paints[random(0, 5)]!
  // Takes three draws: the tilt, then two colours. The rotation is about the sheet's upper left
  // corner, not its middle.
  const drawing = (x: number, y: number) =>
    `<g transform="rotate(${random(-4, 4)} ${x} ${y})">` +
    rect(x, y, 84, 66, '#FFFFFF', 3) +
    circle(x + 62, y + 16, 9, pick()) +
    path(`M${x + 6} ${y + 60}l22-34 18 20 14-14 18 28z`, pick()) +
    circle(x + 42, y - 2, 4, '#E5484D') +
    '</g>'
  // Hair is an even choice between two colours, as 0 counts as false and 1 as true.
  const child = (x: number, y: number, height: number) =>
    figure(
      { x, y, height },
      { hair: random(0, 1) ? '#2B2730' : '#4A342B', coat: pick(), trousers: '#52627C' },
    )
  // The children come before the table top, which hides their lower bodies. Positions are relative
  // to the middle of the table's far edge, and the scale enlarges children, paper and jars
  // together. In the brush path the minus signs also separate numbers: at -46 it begins M-40-4,
  // which means x -40 and y -4.
  const table = (x: number, y: number, scale: number) =>
    move(
      x,
      y,
      child(-70, 40, 130) +
        child(0, 34, 136) +
        child(72, 40, 128) +
        path('M-130 0H130L150 40H-150z', '#F2D9AE') +
        rect(-150, 40, 300, 10, '#C79A63') +
        line('M-130 50v56M130 50v56', '#C79A63', 10) +
        [-90, -10, 66]
          .map(
            (at) =>
              path(`M${at - 26} 12h52l6 20h-64z`, '#FFFFFF') +
              circle(at - 6, 22, 6, pick()) +
              circle(at + 12, 24, 5, pick()),
          )
          .join('') +
        [-46, 34]
          .map(
            (at) =>
              rect(at, -4, 18, 20, '#9FC6DE', 3) +
              line(`M${at + 6}-4l-4-18M${at + 12}-4l5-16`, pick(), 4),
          )
          .join(''),
      scale,
    )
  // The twelve drawings hang in two rows of six, their tops at y 60 and 156, each six below its
  // cord. The largest table is placed last because it stands in front of the other two.
  return (
    shell(interior, 400) +
    [0, 1]
      .map((row) => [0, 1, 2, 3, 4, 5].map((i) => drawing(64 + i * 116, 60 + row * 96)).join(''))
      .join('') +
    fade(0.7, line('M40 54H760M40 150H760', interior.wood, 4)) +
    table(220, 390, 0.95) +
    table(590, 396, 0.95) +
    table(400, 490, 1.35) +
    figure(
      { x: 716, y: 520, height: 270 },
      { hair: '#2B2730', coat: '#F4F6FA', trousers: '#4E9A86' },
    )
  )
}

/** A board full of notes, and those who wrote them. */
export function workshop(interior: Interior, seed: number): string {
  const random = randomFrom(seed)
  const notes = ['#FFE08A', '#FFB8A8', '#B5E3C5', '#B9D7F7']
  // Eight columns and three rows. Note 10 falls in column 2 and row 1, so it sits near x 286 and y
  // 146. With a shift of at most 5 either way, neighbours of 44 in steps of 58 keep a gap of at
  // least 4, and the last note stays inside the board.
  const stuck = Array.from({ length: 24 }, (_, index) => {
    const [x, y] = [
      170 + (index % 8) * 58 + random(-5, 5),
      78 + Math.floor(index / 8) * 68 + random(-5, 5),
    ]
    return (
      rect(x, y, 44, 44, notes[random(0, 3)]!, 2) +
      fade(0.45, line(`M${x + 8} ${y + 14}h28M${x + 8} ${y + 24}h${random(12, 28)}`, '#34435C', 3))
    )
  })
  // The coats are matched by index, so this list needs one for each position. Odd positions are 16
  // taller and have the other hair colour.
  const people = [90, 230, 560, 700].map((x, i) =>
    figure(
      { x, y: 560, height: 290 + (i % 2) * 16, cheering: false },
      {
        hair: i % 2 ? '#4A342B' : '#2B2730',
        coat: ['#3E5C8A', '#C46A54', '#F4F6FA', '#6B9080'][i]!,
        trousers: '#34435C',
      },
    ),
  )
  // The thick line is a raised arm: it has the coat colour of the third person, at x 560, and must
  // follow the people. The table then covers their lower parts. Its three loose notes draw their
  // colours after the 24 on the board.
  return (
    shell(interior, 440) +
    rect(140, 50, 520, 250, '#8592A6', 8) +
    rect(150, 60, 500, 230, '#FFFFFF', 4) +
    stuck.join('') +
    pendant(70, 40, interior.dark) +
    pendant(730, 40, interior.dark) +
    people.join('') +
    line('M596 350L540 250', '#F4F6FA', 18) +
    circle(536, 244, 11, '#F0C9A6') +
    path('M250 470H550L600 540H200z', interior.wood) +
    rect(200, 540, 400, 14, interior.dark) +
    [280, 360, 440].map((x) => rect(x, 486, 46, 32, notes[random(0, 3)]!, 2)).join('') +
    path('M508 480h22l-3 28h-16z', '#FFFFFF')
  )
}
