/*
 * Builds whole scenes as strings of SVG elements on a canvas of 800 by 600. Each exported function
 * makes one random source from its seed and joins the parts from back to front, since later
 * elements are painted over earlier ones. Fills such as `url(#sky)` refer to a gradient defined
 * with that id in the same string. Random values come in sequence, so adding, dropping or
 * reordering a draw shifts the ones after it for the same seed.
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
import type { Random } from '../svg'
import type { Mood } from './moods'
import { figure } from './people'

const boxColors = ['#D9604C', '#3E77B6', '#E6A23C', '#4E9A86', '#8A97AB', '#C9D3E0', '#2F5F85']

/**
 * Leaves 2 units free at the right and bottom so that stacked neighbours stay apart. Ribs stand 9
 * units apart: a width of 62 gives 6 - 1 = 5 of them, at x + 9 to x + 45.
 */
function container(x: number, y: number, width: number, height: number, color: string): string {
  const ribs = Array.from(
    { length: Math.floor(width / 9) - 1 },
    (_, index) => `M${x + 9 * (index + 1)} ${y + 4}v${height - 8}`,
  ).join('')
  return rect(x, y, width - 2, height - 2, color) + fade(0.16, line(ribs, '#000000', 1.6))
}

interface Stack {
  x: number
  ground: number
  width: number
  height: number
  columns: number
  most: number
}

/**
 * Builds each column upwards from `ground` with its own number of boxes, at least 1: a `most` of 5
 * gives 3 to 5, a `most` of 3 gives 1 to 3.
 */
function stacks(random: Random, { x, ground, width, height, columns, most }: Stack): string {
  let boxes = ''
  for (let column = 0; column < columns; column++) {
    const count = random(Math.max(1, most - 2), most)
    for (let level = 1; level <= count; level++) {
      boxes += container(
        x + column * width,
        ground - level * height,
        width,
        height,
        pick(random, boxColors),
      )
    }
  }
  return boxes
}

/**
 * Drawn around its own origin at the foot of the left leg, with negative y upwards, so that `move`
 * can stand it on the ground at any scale.
 */
function gantry(color: string): string {
  return line(
    'M0 0V-210M90 0V-210M0-90H90M0-40L90-90M-170-200H190M-170-200L46-290L190-200M46-290V-200',
    color,
    8,
  )
}

/** A container ship at the quay. */
export function harbour(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  return (
    gradient('sky', mood.sky) +
    gradient('water', mood.water) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(random(150, 350), 260, 300, mood.light) +
    path('M0 390V352L120 322 260 350 420 318 600 346 800 326V390z', mood.far) +
    rect(0, 384, 800, 216, 'url(#water)') +
    fade(0.5, move(700, 390, gantry(mood.middle), 0.62)) +
    stacks(random, { x: 170, ground: 398, width: 62, height: 26, columns: 7, most: 5 }) +
    rect(92, 296, 58, 104, '#F4F6FA') +
    rect(86, 290, 70, 14, '#DCE3EC') +
    fade(0.7, path('M98 312h46v10H98zM98 332h46v10H98z', mood.near)) +
    path('M60 396H690l-34 74H104q-18 0-26-24z', mood.near) +
    path('M84 450h584l-10 20H104q-12 0-20-20z', '#C4503F') +
    fade(0.3, line('M40 500h180M300 520h240M110 540h120M600 492h130M420 556h90', mood.light, 3)) +
    move(590, 560, gantry(mood.near), 1.2) +
    rect(0, 548, 800, 52, mood.near) +
    stacks(random, { x: 8, ground: 550, width: 78, height: 32, columns: 3, most: 3 })
  )
}

const worker = { hair: '#F2C14E', coat: '#2C5282', trousers: '#22385C' }

/** A hall with a production line and robot arms. */
export function factory(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  // Each truss lies 34 lower and 62 further in than the one before, which narrows them towards the
  // back wall.
  const trusses = [0, 1, 2, 3].map((place) => {
    const y = 40 + place * 34
    const left = 40 + place * 62
    return `M${left} ${y}H${800 - left}M${left} ${y}L400 ${y - 34}L${800 - left} ${y}`
  })
  const windows = [0, 1, 2, 3, 4].map((place) => rect(258 + place * 58, 196, 46, 64, mood.light, 3))
  const goods = [0, 1, 2, 3, 4, 5].map((place) =>
    rect(60 + place * 122, 420, 62, 44, pick(random, ['#F3F6FB', '#DDE7F6', '#F6E7CF']), 6),
  )
  return (
    gradient('wall', ['#DCE6F1', '#F3F7FB']) +
    gradient('floor', ['#B9C7D8', '#8FA2B9']) +
    rect(0, 0, 800, 600, 'url(#wall)') +
    path('M0 0L236 176V300L0 470z', '#CBD8E7') +
    path('M800 0L564 176V300L800 470z', '#BFCEE0') +
    path('M0 470L236 300H564L800 470V600H0z', 'url(#floor)') +
    line(trusses.join(''), '#9DB0C8', 5) +
    windows.join('') +
    glow(400, 226, 230, mood.light, 0.7) +
    fade(0.7, path('M330 300h16L250 600h-60zM454 300h16L610 600h-60z', '#F3C969')) +
    robot(250, 430, '#E58A3C') +
    robot(600, 430, '#E58A3C', -1) +
    rect(0, 462, 800, 26, '#4A5C76') +
    rect(0, 488, 800, 10, '#2F3E55') +
    goods.join('') +
    path('M60 498h20v80H60zM380 498h20v80h-20zM700 498h20v80h-20z', '#3A4A63') +
    figure({ x: 420, y: 416, height: 96 }, worker)
  )
}

/**
 * `facing` is 1 or -1 and mirrors the arm: from x 600 with -1 the elbow is at 550 and the hand at
 * 488. The arm is stroked twice, the thin pale line giving a highlight along the thick one.
 */
function robot(x: number, ground: number, color: string, facing = 1): string {
  const elbow = x + 50 * facing
  const hand = x + 112 * facing
  const arm = `M${x} ${ground}V${ground - 70}L${elbow} ${ground - 160}L${hand} ${ground - 110}`
  return (
    rect(x - 32, ground - 16, 64, 50, '#55657E', 6) +
    line(arm, color, 22) +
    fade(0.25, line(arm, '#FFFFFF', 6)) +
    circle(x, ground - 70, 14, '#55657E') +
    circle(elbow, ground - 160, 12, '#55657E') +
    line(`M${hand} ${ground - 110}v40m-10 0h20`, '#3A4A63', 7)
  )
}

/** Shelves full of parcels on both sides of an aisle. */
export function warehouse(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  const parcels = ['#D8A871', '#C99560', '#E3BC8B', '#B98552', '#EBCDA4']
  const shelf = (left: boolean) => {
    let boxes = ''
    for (let bay = 0; bay < 5; bay++) {
      // Scale of the bay, from 1 in front to 0.32 at the back.
      const near = 1 - bay * 0.17
      const width = 74 * near
      // Left edges that follow the shrinking widths: bay 0 ends at 74 and bay 1 starts at 88. The
      // list needs one entry per bay, or the positions become NaN.
      const edge = [0, 88, 164, 229, 282][bay]!
      for (let level = 0; level < 4; level++) {
        // Boards close in on the horizon at y 300: level 0 lies at 550 in the first bay and at 380
        // in the last.
        const floor = 300 + (250 - level * 128) * near
        const x = left ? edge : 800 - edge - width
        // At most 94 of the 128 between boards, so a parcel stays clear of the board above.
        const height = random(56, 94) * near
        boxes +=
          rect(
            Math.round(x),
            Math.round(floor - height),
            Math.round(width),
            Math.round(height),
            pick(random, parcels),
            3,
          ) +
          rect(
            Math.round(x + width * 0.42),
            Math.round(floor - height),
            Math.round(width * 0.14),
            Math.round(height),
            '#F3E0C3',
          ) +
          rect(
            Math.round(x - 4),
            Math.round(floor),
            Math.round(width + 14),
            Math.round(9 * near),
            '#3F6FB5',
          )
      }
    }
    return boxes
  }
  return (
    gradient('hall', ['#E7EDF5', '#CBD6E4']) +
    gradient('floor', ['#D3DBE6', '#A5B3C6']) +
    rect(0, 0, 800, 600, 'url(#hall)') +
    path('M0 600L330 330H470L800 600z', 'url(#floor)') +
    rect(330, 250, 140, 80, mood.light) +
    glow(400, 270, 220, '#FFFFFF', 0.9) +
    shelf(true) +
    shelf(false) +
    line('M340 70H460M300 30H500', '#FFFFFF', 9) +
    forklift()
  )
}

/**
 * Symmetric about x 400, the middle of the aisle. The load comes first so that the mast is painted
 * over it.
 */
function forklift(): string {
  return (
    ellipse(400, 520, 110, 12, 'rgba(40,55,80,.25)') +
    rect(352, 330, 96, 66, '#D8A871', 3) +
    rect(392, 330, 14, 66, '#F3E0C3') +
    line('M356 310V500M444 310V500', '#3A4A63', 9) +
    rect(338, 420, 124, 84, '#F2B134', 14) +
    rect(352, 400, 96, 50, '#3A4A63', 10) +
    circle(400, 412, 14, '#F5CDB0') +
    path('M386 410a14 14 0 0 1 28 0z', '#E5484D') +
    circle(360, 506, 18, '#2A3446') +
    circle(440, 506, 18, '#2A3446') +
    rect(352, 462, 22, 10, '#FFF3C9', 4) +
    rect(426, 462, 22, 10, '#FFF3C9', 4)
  )
}

/** A fast train on a viaduct. */
export function train(mood: Mood, seed: number): string {
  const random = randomFrom(seed)
  const piers = [60, 260, 460, 660].map((x) => rect(x, 424, 34, 150, mood.far)).join('')
  // The last window ends at 20 + 14 * 36 + 24 = 548, before the roof begins to slope at 560.
  const windows = Array.from({ length: 15 }, (_, index) =>
    rect(20 + index * 36, 352, 24, 18, mood.near, 5),
  ).join('')
  return (
    gradient('sky', mood.sky) +
    gradient('body', ['#FFFFFF', '#D5DEEA']) +
    rect(0, 0, 800, 600, 'url(#sky)') +
    glow(random(480, 660), 180, 280, mood.light) +
    path('M0 600V330L130 250 260 320 400 230 560 320 680 262 800 320V600z', mood.far) +
    fade(0.8, path('M0 600V440C140 390 300 420 440 400S680 380 800 420V600z', mood.middle)) +
    piers +
    rect(0, 404, 800, 24, '#E4E9F0') +
    rect(0, 424, 800, 8, mood.middle) +
    path('M0 334H560C650 334 716 372 740 396Q744 404 730 404H0z', 'url(#body)') +
    rect(0, 380, 690, 6, '#3E77B6') +
    windows +
    path('M606 346C650 352 684 368 700 382H640Q616 376 606 346z', mood.near) +
    path('M0 600V540C200 500 420 560 800 520V600z', mood.near)
  )
}
