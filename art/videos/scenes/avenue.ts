/*
 * Draws a night flight down a street, as SVG for a given place in the loop. Points are given in
 * street units (across, up, ahead); shape sends them through seen, which does the perspective, and
 * the towers, cars and road markings are built from it. What is drawn later covers what came
 * before, so towers, lamps and cars are put in order from far to near. The flight covers 180 units
 * a loop, and the spacing of towers, lamps and dashes has to divide that, or the end would not
 * meet the beginning.
 */
import { circle, gradient, move, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, vignette } from '../effects'
import { blend, cycle, mix, sheer, swing } from '../motion'
import { portrait, type Scene } from '../scene'
import { beat, hiss, pad, strings } from '../sound'

/**
 * In pixels from the top. A point 15 units up lands here however far ahead it is, so 15 is the
 * height the lens flies at.
 */
const horizon = 430
const block = 60
/** How many go by in a loop, and how many are in sight. */
const blocks = 3
const sight = 6

/** Where a point of the street is seen: across from its middle, above the ground, ahead of the lens. */
function seen(x: number, up: number, ahead: number): [number, number] {
  // Pixels to a unit: 23 at 10 ahead, 5.75 at 40 ahead. The floor of 1.2 keeps points beside or
  // behind the lens from dividing by zero or flipping over; they are held at 1.2 instead.
  const scale = 230 / Math.max(ahead, 1.2)
  return [225 + x * scale, horizon + (15 - up) * scale]
}

function shape(...points: [x: number, up: number, ahead: number][]): string {
  // Whole pixels keep the path text short, which counts with so many windows.
  const corners = points.map((point) => seen(...point).map(Math.round))
  return `M${corners.map((corner) => corner.join(' ')).join('L')}z`
}

const night = '#1B2B5E'
const signs = ['#FF5C7A', '#5CE1FF', '#FFB84D', '#8CFFB5', '#C79BFF']

/** A tower beside the street; the same one comes again once a loop. */
function tower(side: 1 | -1, index: number, ahead: number): string {
  const [from, to] = [ahead + 3, ahead + block - 5]
  // The nearest block slides back past the lens, so ahead drops below zero, and under -53 nothing
  // is left to draw. The wall has long left the picture by then: at 2 ahead it stands at 225 + 17
  // * 115 = 2180, in a picture 450 wide.
  if (to < 2) return ''
  const start = Math.max(from, 1.3)
  // One of five heights from 34 to 102, fixed by index and side. Index 0 gives 34 on the left and,
  // as 13 % 5 is 3, 85 on the right.
  const tall = 34 + ((index * 37 + (side > 0 ? 13 : 0)) % 5) * 17
  const edge = side * 17
  // Reaches 1 at 300 ahead, where the walls take the night colour and the lights are faint, which
  // softens the entry of a new tower at the back.
  const far = Math.min(1, ahead / (block * (sight - 1)))
  let windows = ''
  for (let floor = 5; floor < tall - 2; floor += 3.2) {
    for (let column = from + 2; column < to - 2; column += 3.4) {
      // Taking ahead off the column leaves its place within the block, so a window stays lit or
      // dark while the tower comes nearer. Three of the seven remainders count as lit.
      const isLit = (Math.round(floor * 7 + (column - ahead) * 13 + index * 31) * 2654435761) % 7 < 3
      if (isLit && column > 2) {
        windows += shape(
          [edge, floor, column],
          [edge, floor + 1.8, column],
          [edge, floor + 1.8, column + 2.2],
          [edge, floor, column + 2.2],
        )
      }
    }
  }
  const sign = signs[(index + (side > 0 ? 2 : 0)) % signs.length]!
  const board = Math.max(from + 8, 2)
  const hung = 7 + ((index * 3 + (side > 0 ? 2 : 0)) % 4) * 4
  const front =
    to > 10
      ? shape(
          [edge, hung, board],
          [edge - side * 2.4, hung, board],
          [edge - side * 2.4, hung + 12, board],
          [edge, hung + 12, board],
        )
      : ''
  const face = blend('#1C2A5C', night, far)
  // The wall facing the lens, then the one along the street, then what shines on it: drawn any
  // earlier, the windows and the sign would be covered.
  return (
    path(
      shape(
        [edge, 0, start],
        [edge, tall, start],
        [edge + side * 40, tall, start],
        [edge + side * 40, 0, start],
      ),
      blend('#0E1738', night, far),
    ) +
    path(shape([edge, 0, start], [edge, tall, start], [edge, tall, to], [edge, 0, to]), face) +
    sheer(0.85 - far * 0.6, path(windows, '#FFD88A')) +
    sheer(
      0.9 - far * 0.5,
      path(shape([edge, 0.5, start], [edge, 3.4, start], [edge, 3.4, to], [edge, 0.5, to]), '#F2A65A'),
    ) +
    sheer(1 - far * 0.7, path(front, sign))
  )
}

const paints = ['#4A5AA0', '#39457F', '#5C5A94', '#2F3A70']

/** Seen from behind or from the front: only the colour of the lamps tells. */
function car(lane: number, ahead: number, lamp: 'white' | 'red', paint: string): string {
  const part = (
    half: number,
    near: [up: number, on: number],
    far: [up: number, on: number],
    color: string,
  ) => {
    // Heights and distances count from the near end of the car. A part whose two edges differ in
    // height slopes, as the pane does that climbs from 0.95 to 1.45.
    const corner = (x: number, [up, on]: [number, number]): [number, number, number] => [
      lane + x,
      up,
      ahead + on,
    ]
    return path(shape(corner(-half, near), corner(half, near), corner(half, far), corner(-half, far)), color)
  }
  const lamps = [-0.7, 0.7].map((side) => {
    const [x, y] = seen(lane + side, 0.6, ahead)
    // Divided by the distance, as the scale in seen is. Traffic keeps ahead at 3 or more, so a
    // glow is at most 100 pixels in size.
    return spot(lamp, x, y, 300 / ahead, 0.75) + circle(x, y, 50 / ahead, '#FFF6E0')
  })
  return (
    part(0.95, [0.9, 0], [0.9, 4.2], paint) +
    part(0.95, [0.2, 0], [0.9, 0], blend(paint, '#0F1636', 0.6)) +
    part(0.8, [0.95, 0.9], [1.45, 1.5], '#0F1636') +
    part(0.74, [1.45, 1.5], [1.45, 3], blend(paint, '#FFFFFF', 0.16)) +
    part(0.8, [1.3, 3.1], [0.95, 3.7], '#0F1636') +
    lamps.join('')
  )
}

/** Cars come three times as fast as the ones that drive our way are overtaken. */
function traffic(loop: number): string {
  const cars = Array.from({ length: 84 }, (_, index) => {
    const comes = index % 2 === 0
    // Direction and lane both follow from index % 6, which makes six lanes of 14 cars.
    const lane = (comes ? -1 : 1) * [2.6, 6.4, 10.2][index % 3]!
    // The 14 cars of a lane are 1/14 of a round apart, and the small additions stop the lanes from
    // moving in step. Whole numbers of rounds, 3 and 1, bring the cars back to their places when
    // the loop begins again.
    const place = cycle(
      loop,
      comes ? 3 : 1,
      Math.floor(index / 6) / 14 + (index % 6) * 0.027 + (index % 5) * 0.004,
    )
    return {
      lane,
      ahead: comes ? mix(320, 3, place) : mix(3, 320, place),
      lamp: comes ? 'white' : 'red',
      paint: paints[index % 4]!,
    } as const
  })
  // Farthest first, so that near cars cover those behind them, whichever way they drive.
  return cars
    .sort((one, other) => other.ahead - one.ahead)
    .map(({ lane, ahead, lamp, paint }) => car(lane, ahead, lamp, paint))
    .join('')
}

export const avenue: Scene = {
  about: '夜里从空中飞过市中心大道，两旁高楼亮着灯，车流不断',
  stage: portrait,
  seconds: 9,
  start: 0.6,
  sound: [
    hiss({ low: 80, high: 420, volume: 0.3, level: (loop) => 0.7 + 0.3 * swing(loop, 4) }),
    pad({
      chords: ['0 3 7 10', '-4 0 3 8', '-2 2 5 10'],
      root: 220,
      volume: 0.035,
    }),
    strings({
      notes: '12 . 10 7 . 3 8 . 7 3 . 2',
      root: 440,
      volume: 0.05,
    }),
    beat({ hits: 'x..-x..-x..-x.--x..-x.--', pitch: 58, volume: 0.26, length: 0.28 }),
    beat({ hits: '..x...x...x...x...x...x.', pitch: 6000, volume: 0.03, click: 1, length: 0.05 }),
  ],
  draw(loop) {
    const flown = loop * blocks * block
    const towers = Array.from({ length: sight }, (_, place) => place)
      .reverse()
      .map((place) => {
        // With 130 flown, the first index is 2 and its block starts at -10. At the end of the loop
        // 180 are flown and the first index is 3, which index % blocks turns into 0, as at the
        // start.
        const index = Math.floor(flown / block) + place
        const ahead = index * block - flown
        return tower(-1, index % blocks, ahead) + tower(1, index % blocks, ahead)
      })
    const dashes = Array.from({ length: 34 }, (_, index) => index * 10 - (flown % 10) + 2).flatMap((ahead) =>
      [-8.3, -4.5, 4.5, 8.3].map((x) =>
        shape([x - 0.1, 0, ahead], [x + 0.1, 0, ahead], [x + 0.1, 0, ahead + 4], [x - 0.1, 0, ahead + 4]),
      ),
    )
    const lamps = Array.from({ length: 16 }, (_, index) => index * 20 - (flown % 20) + 4).reverse()
    return (
      gradient('sky', ['#0A1230', '#1A2A60', '#4A4C8C', '#C77F7A']) +
      gradient('road', ['#5A4F86', '#2A3162', '#171E42']) +
      haze('white', '#FFE3A8') +
      haze('red', '#FF3B3B') +
      haze('glow', '#FFB27A') +
      rect(0, 0, 450, horizon + 40, 'url(#sky)') +
      spot('glow', 225, horizon, 210, 0.9) +
      move(170, horizon + 12, path('M0 0v-60h14v-26h12v40h10v-74l6-40 6 40v62h12v-34h16v50h10v42z', '#33396F')) +
      path(`M0 ${horizon + 8}H450V800H0z`, '#131A3A') +
      path(shape([-14, 0, 7], [-14, 0, 340], [14, 0, 340], [14, 0, 7]), 'url(#road)') +
      sheer(0.6, path(dashes.join(''), '#DDE3FF')) +
      [-0.45, 0.3]
        .map((x) => path(shape([x, 0, 2], [x, 0, 330], [x + 0.15, 0, 330], [x + 0.15, 0, 2]), '#F2B45E'))
        .join('') +
      towers.join('') +
      lamps
        .map((ahead) => [-14, 14].map((x) => spot('white', ...seen(x, 7, ahead), 460 / ahead, 0.8)).join(''))
        .join('') +
      traffic(loop) +
      vignette(450, 800, 0.5)
    )
  },
}
