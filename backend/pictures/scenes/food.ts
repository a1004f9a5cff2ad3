/*
 * Builds food scenes as SVG strings, from steamers and lunch boxes seen from above to a noodle
 * bowl seen from the side. Small fragments such as a dumpling or a topping are drawn around the
 * origin, then moved, repeated or scaled into their containers. Painting order decides what lies
 * on top, so shadows come before their objects and fillings after their containers. Scenes that
 * take a seed scatter their ingredients with a generator made anew for each call.
 */
import { circle, ellipse, fade, glow, gradient, line, move, path, randomFrom, rect } from '../svg'
import { setting, shadow, steam, type Table } from './tables'
import { type Spot, top, turned } from './tabletop'

const dumpling =
  path('M-25 8q2-32 25-32t25 32q-25 16-50 0z', '#FBF1EA') +
  path('M-18 6q4-18 18-18t18 18q-18 9-36 0z', '#F6CFC0') +
  line('M-14-15l5 11M-5-21l2 13M5-21l-2 13M14-15l-5 11', '#FFFFFF', 3)
const siumai =
  circle(0, 0, 21, '#F2C862') + circle(0, 0, 14, '#E9A48B') + circle(0, 0, 6, '#E8602C')
const bun =
  circle(0, 0, 25, '#FFFDF8') +
  path('M-13 1q5-11 13-7q8-6 13 6q-5 9-13 6q-8 5-13-5z', '#A8482F') +
  fade(0.5, line('M-14-9l8 5M14-9l-7 5M0-20v9', '#E4D9C8', 3))

/**
 * Spreads copies evenly on a circle without turning them. The offset of 0.4 radians keeps the
 * first one off the horizontal: with radius 82 it lands at 76, 32. A count of zero gives an empty
 * string.
 */
function around(count: number, radius: number, body: string): string {
  return Array.from({ length: count }, (_, index) => {
    const angle = (index / count) * Math.PI * 2 + 0.4
    return move(Math.round(Math.cos(angle) * radius), Math.round(Math.sin(angle) * radius), body)
  }).join('')
}

function steamer([x, y, radius]: Spot, filling: string): string {
  const slats = Array.from({ length: 7 }, (_, index) => {
    const at = (index - 3) * radius * 0.24
    // Half the chord of a circle of 0.8 radius at this height, so the slats end on a round edge.
    // The outermost lies at 0.72 radius, which keeps the root real; a spacing factor above 0.8 / 3
    // would make it NaN.
    const half = Math.sqrt((radius * 0.8) ** 2 - at ** 2)
    return `M${-half} ${at}h${half * 2}`
  })
  // The filling uses the steamer's centre as its origin and has to stay within 0.82 of the radius,
  // the inner floor.
  return move(
    x,
    y,
    circle(9, 13, radius, 'rgba(40,22,12,.28)') +
      circle(0, 0, radius, '#B98548') +
      circle(0, 0, radius * 0.94, '#DDB276') +
      circle(0, 0, radius * 0.82, '#F1DEB8') +
      fade(0.5, line(slats.join(''), '#D3B078', 4)) +
      filling,
  )
}

const teaCup = ([x, y, radius]: Spot) =>
  circle(x + 5, y + 8, radius, 'rgba(40,22,12,.24)') +
  circle(x, y, radius, '#FFFFFF') +
  circle(x, y, radius * 0.78, '#C9772F') +
  fade(0.4, ellipse(x - radius * 0.24, y - radius * 0.3, radius * 0.3, radius * 0.14, '#FFFFFF'))

/**
 * SVG applies the rotation before the translation, so x and y place the plain end of the upper
 * stick. The shadow sits in the same group, hence its offset turns with the sticks.
 */
const chopsticks = (x: number, y: number, turn: number) =>
  `<g transform="translate(${x} ${y}) rotate(${turn})">` +
  line('M6 8L270 8M6 26L270 30', 'rgba(40,22,12,.22)', 8) +
  line('M0 0L264 0M0 18L264 22', '#7B2D26', 8) +
  line('M200 0h64M200 20h64', '#D9A94E', 8) +
  '</g>'

/** Steamers with dumplings and tea, seen from above. */
export function dimSum(table: Table, isLarge = false): string {
  // The flag only changes which filling goes where. The first gets the biggest steamer with seven
  // pieces, six around one; the second gets three and the third four.
  const [first, second, third] = isLarge ? [siumai, dumpling, bun] : [dumpling, bun, siumai]
  return (
    gradient('top', table.top) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(200, 90, 460, '#FFFFFF', 0.35) +
    steamer([250, 230, 172], move(0, 0, around(6, 82, first!) + first!, 1.15)) +
    steamer([570, 170, 130], around(3, 48, move(0, 0, second!, 1.2))) +
    steamer([520, 440, 142], around(4, 62, move(0, 0, third!, 1.2))) +
    teaCup([110, 470, 56]) +
    teaCup([236, 512, 48]) +
    teaCup([742, 330, 50]) +
    circle(710, 512, 40, '#FFFFFF') +
    circle(710, 512, 29, '#B8321F') +
    chopsticks(250, 452, -14)
  )
}

interface Soup {
  broth: string
  toppings: 'wonton' | 'beef' | 'egg'
}

/**
 * Using satisfies checks every entry against Soup but keeps the exact keys, so a misspelt soup
 * name fails to compile.
 */
export const soups = {
  clear: { broth: '#E9C37F', toppings: 'wonton' },
  dark: { broth: '#8E4A22', toppings: 'beef' },
  red: { broth: '#C7452A', toppings: 'egg' },
} satisfies Record<string, Soup>

/**
 * One entry for each value of Soup's toppings, drawn around the centre of the broth. A new kind
 * needs an entry here as well, since noodles looks it up by that value.
 */
const toppings = {
  wonton: [0, 1, 2, 3]
    .map((index) =>
      move(
        -110 + index * 66,
        index % 2 ? 6 : -14,
        path('M-36 6q8-34 36-30t38 28q-16 22-38 18t-36-16z', '#FFF3DF') +
          fade(0.6, path('M-16 2q8-16 22-12t16 14q-20 14-38-2z', '#EFA287')),
      ),
    )
    .join(''),
  beef: [0, 1, 2, 3]
    .map((index) =>
      move(
        -104 + index * 64,
        index % 2 ? 8 : -10,
        rect(-30, -17, 60, 34, '#6B2F1E', 12) + fade(0.5, line('M-20-6h38M-18 6h32', '#C98A6A', 4)),
      ),
    )
    .join(''),
  egg:
    ellipse(-70, -2, 58, 26, '#FFFDF6') +
    ellipse(-70, -4, 28, 13, '#F5A623') +
    [0, 1, 2]
      .map(
        (index) =>
          ellipse(40 + index * 38, index * 6 - 10, 30, 14, '#F3E7D0') +
          ellipse(40 + index * 38, index * 6 - 10, 18, 8, '#E59E8C'),
      )
      .join(''),
}

/** A steaming bowl of noodles. */
export function noodles(table: Table, { broth, toppings: kind }: Soup, seed: number): string {
  const random = randomFrom(seed)
  // The hyphen before the control point's height is both separator and minus sign, so that value
  // must stay positive. Strands bend upwards and end by x = 570, inside the broth.
  const strands = Array.from(
    { length: 16 },
    () =>
      `M${random(220, 330)} ${random(326, 362)}q${random(50, 110)}-${random(8, 26)} ${random(150, 240)} ${random(0, 14)}`,
  )
  const onions = Array.from({ length: 22 }, () =>
    circle(random(250, 550), random(318, 372), random(4, 7), random(0, 1) ? '#5E9E48' : '#A5CB6A'),
  )
  // The broth is 20 units narrower than the white ellipse on each side, which leaves the rim
  // visible. Noodles, toppings and onions follow in that order, or the broth would cover them.
  return (
    setting(table, seed) +
    shadow(400, 540, 260) +
    path('M170 344H630Q620 500 500 536H300Q180 500 170 344z', '#FBFBF8') +
    fade(0.16, path('M520 360H626Q610 500 500 536H420Q520 480 520 360z', '#3A4152')) +
    line('M186 414Q400 470 614 414', '#3D6FB0', 7) +
    line('M196 436Q400 492 604 436', '#3D6FB0', 3) +
    ellipse(400, 344, 232, 62, '#FFFFFF') +
    ellipse(400, 348, 212, 50, broth) +
    line(strands.join(''), '#F5DFA2', 7) +
    move(400, 346, toppings[kind]) +
    path('M520 352q34-40 84-30q-14 36-84 30zM500 366q50-16 82 10q-44 20-82-10z', '#4F8F46') +
    onions.join('') +
    line('M560 330L760 200M580 342L776 222', '#7B2D26', 9) +
    steam(320, 270) +
    steam(430, 250)
  )
}

/** Lunch boxes that are ready to go. */
export function lunchBoxes(seed: number): string {
  const random = randomFrom(seed)
  const greens = ['#6DA544', '#8BC34A', '#4F8F46']
  const box = (x: number, y: number) => {
    // The ranges allow for the size of a grain: centres from 16 to 100 with a half width of 7 stay
    // inside the compartment from 8 to 112.
    const rice = Array.from({ length: 26 }, () =>
      ellipse(random(16, 100), random(18, 118), 7, 4, '#FFFFFF'),
    )
    // With half widths of 13 and 8, the leaves likewise stay within their 94 by 56 compartment.
    const leaves = Array.from({ length: 10 }, () =>
      ellipse(random(134, 200), random(18, 56), 13, 8, greens[random(0, 2)]!),
    )
    return move(
      x,
      y,
      rect(6, 10, 222, 138, 'rgba(30,26,34,.22)', 14) +
        rect(0, 0, 222, 138, '#F4F6F8', 14) +
        rect(8, 8, 104, 122, '#EDE6D6', 10) +
        rice.join('') +
        circle(60, 68, 10, '#D9382E') +
        rect(120, 8, 94, 56, '#DDE9D2', 10) +
        leaves.join('') +
        rect(120, 72, 94, 58, '#F3D9BF', 10) +
        [0, 1, 2]
          .map((i) => rect(130 + i * 26, 84, 21, 34, i % 2 ? '#B5623C' : '#C9803F', 7))
          .join(''),
    )
  }
  // Columns start at 34, 284 and 534. The fourth row starts at 486 and ends at 624, so the bottom
  // edge of the picture cuts it off.
  return (
    gradient('top', ['#D9C4A8', '#BFA27F']) +
    rect(0, 0, 800, 600, 'url(#top)') +
    glow(180, 80, 460, '#FFFFFF', 0.35) +
    [0, 1, 2, 3]
      .map((row) => [0, 1, 2].map((column) => box(34 + column * 250, 18 + row * 156)).join(''))
      .join('')
  )
}

/** A board with vegetables and a knife. */
export function choppingBoard(table: Table, seed: number): string {
  const random = randomFrom(seed)
  // Slices are 58 wide but only 27 apart. Both circles of a slice are joined before the next one,
  // so each slice overlaps the whole of the previous one.
  const slices = Array.from(
    { length: 9 },
    (_, i) =>
      circle(236 + i * 27, 236 + (i % 2) * 10, 29, '#E8732F') +
      circle(236 + i * 27, 236 + (i % 2) * 10, 17, '#F49A52'),
  )
  const onion = Array.from({ length: 34 }, () =>
    rect(random(230, 420), random(330, 420), 18, 8, random(0, 1) ? '#5E9E48' : '#A5CB6A', 4),
  )
  // The knife comes after the slices and onions, so its shadow and blade fall over whatever they
  // meet on the board.
  return (
    top(table) +
    rect(148, 108, 520, 400, 'rgba(30,20,14,.26)', 34) +
    rect(138, 94, 520, 400, '#D9A869', 34) +
    fade(
      0.3,
      line(
        'M160 170q240 20 476 0M160 260q240-18 476 4M160 350q200 18 476-4M160 430q240-14 476 2',
        '#8C5A2F',
        4,
      ),
    ) +
    circle(620, 134, 15, '#8C5A2F') +
    slices.join('') +
    onion.join('') +
    turned(
      560,
      320,
      16,
      rect(-32, -150, 86, 210, 'rgba(30,20,14,.26)', 8) +
        path('M-42-160h82v210h-82q-6-100 0-210z', '#E6EBF0') +
        fade(0.5, rect(-38, -156, 14, 200, '#FFFFFF')) +
        rect(-16, 50, 36, 140, '#3B2A23', 14),
    ) +
    circle(92, 180, 56, '#D9382E') +
    fade(0.35, ellipse(74, 158, 17, 11, '#FFFFFF')) +
    path('M92 130q-6-20 10-26M92 130q-26-12-36 4q18 10 36-4z', '#4F8F46') +
    circle(80, 330, 50, '#D9382E') +
    path('M80 284q-22-12-34 4q18 8 34-4z', '#4F8F46') +
    path('M700 470q60-70 40-160q-70 30-80 120q0 40 40 40z', '#5E9E48') +
    line('M700 466q20-70 34-130', '#A5CB6A', 6)
  )
}
