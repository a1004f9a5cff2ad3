/*
 * Draws a warehouse hall in a slanted view from above. seen turns cells into picture points, block
 * makes three faces from them, and bay, robot and belt stack blocks into racks, vehicles and
 * conveyors. SVG has no depth of its own, so draw sorts racks and robots anew for each loop
 * position and paints the far ones first. The racks are built once at load; robots and belts
 * depend on loop.
 */
import { circle, gradient, group, path, rect } from '../../../backend/pictures/svg'
import { haze, spot, vignette } from '../effects'
import { between, cycle, light, many, mix, shade, sheer, swing } from '../motion'
import { landscape, type Scene } from '../scene'

const cell = 34

/** Where a point of the hall is seen from above its corner. */
function seen(x: number, y: number, up = 0): [number, number] {
  // Both x and y lead down the screen, x to the right and y to the left, and a cell looks twice as
  // wide as high. seen(4, 2, 1) gives [468, 38].
  return [400 + (x - y) * cell, -30 + (x + y) * cell * 0.5 - up * cell]
}

function face(color: string, ...points: [number, number][]): string {
  // Joining turns a pair into "x,y", so two points 1,2 and 3,4 become M1,2L3,4z.
  return path(`M${points.join('L')}z`, color)
}

/**
 * x, y and up mark the lower back corner in cells; size runs along the same three axes from there.
 */
interface Block {
  x: number
  y: number
  up?: number
  size: [x: number, y: number, up: number]
  color: string
}

/** A block with its corner at (x, y), lit from the left. */
function block({ x, y, up = 0, size: [wide, deep, tall], color }: Block): string {
  const [right, front, top] = [x + wide, y + deep, up + tall]
  // Just the top, the front and the right side face the viewer. They don't overlap, so their order
  // is free.
  return (
    face(
      light(color, 0.22),
      seen(x, y, top),
      seen(right, y, top),
      seen(right, front, top),
      seen(x, front, top),
    ) +
    face(color, seen(x, front, top), seen(right, front, top), seen(right, front, up), seen(x, front, up)) +
    face(
      shade(color, 0.24),
      seen(right, y, top),
      seen(right, front, top),
      seen(right, front, up),
      seen(right, y, up),
    )
  )
}

const cardboard = ['#D8A871', '#C99560', '#E3BC8B', '#B98552']

/** Things that stand on one cell each can be drawn from the back to the front. */
interface Thing {
  depth: number
  body: string
}

function bay(x: number, y: number): Thing {
  // The place seeds the boxes, so they stay the same for a bay. A box is at most 0.75 high on a
  // 0.1 shelf, which fits under the next shelf 0.95 up.
  const levels = many(3, x * 71 + y * 13, (random, level) => {
    const size: Block['size'] = [0.82, 0.8, random(45, 75) / 100]
    return (
      block({ x, y, up: level * 0.95, size: [1, 1, 0.1], color: '#3F6FB5' }) +
      block({ x: x + 0.09, y: y + 0.1, up: level * 0.95 + 0.1, size, color: cardboard[random(0, 3)]! })
    )
  })
  return { depth: x + y, body: levels }
}

const bays = [0, 4, 8].flatMap((y) =>
  [-3, 4, 11, 18].flatMap((x) => [0, 1, 2, 3].map((place) => bay(x + place, y))),
)

/** Drives round a rectangle of the hall; the corners in cells, from the back to the right. */
function robot(
  loop: number,
  offset: number,
  [x, y, right, front]: [number, number, number, number],
  color: string,
): Thing {
  // The whole part picks the side, the rest tells how far along it: 1.6 is on the second side,
  // from [right, y] to [right, front]. The first corner is listed again at the end so that the
  // fourth side has a goal; round has to stay below 4.
  const round = cycle(loop, 1, offset) * 4
  const part = between(round % 1, 0.06, 0.94)
  const corners = [
    [x, y],
    [right, y],
    [right, front],
    [x, front],
    [x, y],
  ] as const
  const [from, to] = [corners[Math.floor(round)]!, corners[Math.floor(round) + 1]!]
  const [atX, atY] = [mix(from[0], to[0], part), mix(from[1], to[1], part)]
  const parcel = cardboard[Math.round(offset * 7) % 4]!
  return {
    depth: atX + atY,
    body:
      spot('beam', ...seen(atX + 0.6, atY + 0.6), 34, 0.7) +
      block({ x: atX, y: atY, up: 0.06, size: [1, 1, 0.24], color }) +
      block({ x: atX + 0.12, y: atY + 0.12, up: 0.34, size: [0.76, 0.76, 0.62], color: parcel }) +
      block({ x: atX + 0.42, y: atY + 0.12, up: 0.96, size: [0.14, 0.76, 0.01], color: '#F3E0C3' }),
  }
}

function belt(loop: number, y: number): string {
  const rollers = Array.from({ length: 60 }, (_, index) => {
    const x = (index + cycle(loop, 12)) * 0.4 - 1
    return `M${seen(x, y + 0.1, 0.72)}L${seen(x, y + 1.1, 0.72)}`
  })
  const parcels = Array.from({ length: 12 }, (_, index) => {
    // Parcels advance two places, 4.8 cells, per loop, so parcel 0 ends where parcel 2 began and
    // looks the same. The rollers cover the same distance in 12 steps of 0.4, which keeps the
    // parcels from sliding on them.
    const x = (index + loop * 2) * 2.4 - 6.8
    return block({
      x,
      y: y + 0.2,
      up: 0.72,
      size: [1, 0.75, index % 2 ? 0.7 : 0.45],
      color: index % 2 ? '#E9E4DA' : '#D8A871',
    })
  })
  return (
    block({ x: -2, y, size: [26, 1.2, 0.7], color: '#5A6E8E' }) +
    `<path d="${rollers.join('')}" stroke="#93A5C2" stroke-width="3"/>` +
    parcels.join('')
  )
}

/** Each pair of robots goes round one rack. */
const tracks = [4, 8].flatMap((y) =>
  [-3, 4, 11, 18].map((x): [number, number, number, number] => [x - 1.3, y - 1.3, x + 4.3, y + 1.3]),
)

export const warehouse: Scene = {
  about: '智能仓库里小机器人来回搬运包裹，传送带不停往外送货',
  stage: landscape,
  seconds: 14,
  start: 0.1,
  draw(loop) {
    const tiles = Array.from(
      { length: 26 },
      (_, index) => `M${seen(index, -4)}L${seen(index, 26)}M${seen(-4, index)}L${seen(26, index)}`,
    )
    const markers = many(60, 4, (random) =>
      circle(...seen(random(0, 22) + 0.5, random(0, 20) + 0.5), 2, '#FFFFFF'),
    )
    const robots = tracks.flatMap((track, index) =>
      [0, 0.5].map((offset) => robot(loop, offset + index * 0.13, track, index % 2 ? '#F2904A' : '#3E77D6')),
    )
    // The spread makes a new array, so sorting leaves bays as it was. The belts lie in front of
    // the racks and tracks, which end at y = 10.3, and can be painted afterwards without sorting.
    const things = [...robots, ...bays].sort((one, other) => one.depth - other.depth)
    // The transform below works from right to left: it brings a point near (400, 250) to the
    // origin, scales by 1.37 to 1.47, then puts it in the middle of the stage.
    const scale = 1.42 + 0.05 * swing(loop)
    return (
      gradient('floor', ['#8FA6C6', '#B4C4DA', '#9DB1CC']) +
      haze('beam', '#7FB6FF') +
      haze('lamp', '#FFFFFF') +
      rect(0, 0, 800, 450, 'url(#floor)') +
      group(
        `<path d="${tiles.join('')}" stroke="#C6D3E6" stroke-width="1.4"/>` +
          sheer(0.8, markers) +
          things.map(({ body }) => body).join('') +
          belt(loop, 11.4) +
          belt(1 - loop, 14),
        `transform="translate(400 225) scale(${scale}) translate(${-400 + swing(loop) * 16} -250)"`,
      ) +
      spot('lamp', 420, 150, 420, 0.22) +
      vignette(800, 450, 0.28)
    )
  },
}
