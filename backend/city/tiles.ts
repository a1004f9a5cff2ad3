import { places as landmarks } from '../world/seed/places'
import { placesBetween } from './places'
import {
  bend,
  chance,
  isPark,
  isWater,
  nearestRiver,
  riverRow,
  riverWidth,
  streetAt,
  toPlan,
  type PlanPoint,
} from './plan'

const size = 256
/** Streets bend and names reach beyond their own tile by so many blocks. */
const margin = 0.4

interface Tile {
  zoom: number
  /** Pixels of a block. */
  scale: number
  from: PlanPoint
  to: PlanPoint
}

/** A square of the map as a drawing, numbered as web maps do. */
export function drawTile(zoom: number, column: number, row: number): string {
  const blocks = 2 ** (15 - zoom)
  const tile: Tile = {
    zoom,
    scale: size / blocks,
    from: { x: column * blocks, y: row * blocks },
    to: { x: (column + 1) * blocks, y: (row + 1) * blocks },
  }
  const layers = zoom < 10 ? [cities] : [grounds, sideStreets, rivers, mainRoads, names]
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" width="${size}" height="${size}"`,
    ' font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif">',
    `<rect width="${size}" height="${size}" fill="#f4f3ef"/>`,
    ...layers.map((draw) => draw(tile)),
    '</svg>',
  ].join('')
}

function pixel({ from, scale }: Tile, { x, y }: PlanPoint): string {
  return `${((x - from.x) * scale).toFixed(1)} ${((y - from.y) * scale).toFixed(1)}`
}

const line = (tile: Tile, points: PlanPoint[]) =>
  `M${points.map((point) => pixel(tile, point)).join('L')}`

/** The multiples of a step that matter between two edges. */
function steps(from: number, to: number, step: number): number[] {
  return range(Math.floor((from - margin) / step), Math.ceil((to + margin) / step)).map(
    (index) => index * step,
  )
}

const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index)

/** Parks, and houses from near. */
function grounds(tile: Tile): string {
  if (tile.zoom < 13) return ''
  const plots = plotsOf(tile, 1 / 4, 0.02).filter(({ x, y }) => isPark(x * 4, y * 4))
  const parks = `<path fill="#cfe8c6" d="${plots.map(({ shape }) => shape).join('')}"/>`
  if (tile.zoom < 16) return parks
  const houses = plotsOf(tile, 1 / 16, 0.014).filter(
    ({ x, y }) => chance(x * 16, y * 16, 9) < 0.8 && !isPark(Math.floor(x * 4), Math.floor(y * 4)),
  )
  return `${parks}<path fill="#e9e6de" d="${houses.map(({ shape }) => shape).join('')}"/>`
}

/** The plots of a grid, each drawn in from its streets. */
function plotsOf(tile: Tile, step: number, gap: number) {
  return steps(tile.from.y, tile.to.y, step).flatMap((y) =>
    steps(tile.from.x, tile.to.x, step).map((x) => {
      const [near, far] = [gap, step - gap]
      const corners = [bend(x + near, y + near), bend(x + far, y + near), bend(x + far, y + far), bend(x + near, y + far)]
      return { x, y, shape: `${line(tile, corners)}Z` }
    }),
  )
}

/** Streets in both directions, with points dense enough to bend. */
function streets(tile: Tile, step: number): string {
  const bends = Math.max(step / 4, 1 / 8)
  const rows = steps(tile.from.y, tile.to.y, step).map((y) =>
    line(tile, steps(tile.from.x, tile.to.x, bends).map((x) => bend(x, y))),
  )
  const columns = steps(tile.from.x, tile.to.x, step).map((x) =>
    line(tile, steps(tile.from.y, tile.to.y, bends).map((y) => bend(x, y))),
  )
  return [...rows, ...columns].join('')
}

const stroke = (path: string, color: string, width: number) =>
  `<path fill="none" stroke="${color}" stroke-width="${width}" d="${path}"/>`

function sideStreets(tile: Tile): string {
  if (tile.zoom < 14) return ''
  const width = Math.min(8, 2 ** (tile.zoom - 14) * 1.5)
  const lanes = tile.zoom < 16 ? '' : stroke(streets(tile, 1 / 8), '#fff', width / 2)
  return lanes + stroke(streets(tile, 1 / 4), '#fff', width)
}

function rivers(tile: Tile): string {
  const { from, to, scale } = tile
  const columns = steps(from.x, to.x, Math.max(0.125, 16 / scale))
  const numbers = range(nearestRiver(from.y), nearestRiver(to.y))
  const courses = numbers.map((river) =>
    line(tile, columns.map((x) => ({ x, y: riverRow(river, x) }))),
  )
  return stroke(courses.join(''), '#a8d4ee', Math.max(1.5, riverWidth * scale))
}

function mainRoads(tile: Tile): string {
  const step = Math.max(1, 2 ** (13 - tile.zoom))
  const width = Math.min(16, Math.max(2, 2 ** (tile.zoom - 13) * 2.5))
  const [roads, highways] = [streets(tile, step), streets(tile, step * 4)]
  return [
    stroke(roads, '#dcd8cd', width + 1.5),
    stroke(roads, '#fff', width),
    stroke(highways, '#eec96f', width + 2),
    stroke(highways, '#fde7a5', width + 0.5),
  ].join('')
}

function text(tile: Tile, at: PlanPoint, content: string, color: string, fontSize = 11): string {
  const [x, y] = pixel(tile, at).split(' ')
  return `<text x="${x}" y="${y}" fill="${color}" font-size="${fontSize}">${content}</text>`
}

function names(tile: Tile): string {
  if (tile.zoom < 13) return ''
  const reach = Math.max(margin, 120 / tile.scale)
  const from = { x: tile.from.x - reach, y: tile.from.y - margin }
  const to = { x: tile.to.x + reach, y: tile.to.y + margin }

  const roads = steps(from.y, to.y, 1).flatMap((y) =>
    steps(from.x, to.x, 2)
      .map((x) => bend(x + 0.4, y + 0.01))
      .map((point) => text(tile, point, streetAt(y), '#8a8577', 10)),
  )
  // A handful on a phone's screen, however near: people stand on the map too, with names of their own.
  const share = 4 ** (tile.zoom - 17.5)
  const labels = [...landmarks, ...placesBetween(from, to)]
    .map((place) => ({ name: place.name, at: toPlan(place) }))
    // Tiles side by side have to agree on whom they name, or names end at their border.
    .filter(({ at }) => chance(at.x, at.y) < share)
    .filter(({ at }) => at.x > from.x && at.x < to.x && at.y > from.y && at.y < to.y && !isWater(at))
    .map(({ name, at }) => text(tile, at, name, '#6d6a61'))
  return `<g text-anchor="middle" stroke="#f4f3ef" stroke-width="2.5" paint-order="stroke" stroke-linejoin="round">${roads.join('')}${labels.join('')}</g>`
}

const cityList: readonly [name: string, latitude: number, longitude: number][] = [
  ['北京', 39.9, 116.4], ['上海', 31.23, 121.47], ['广州', 23.13, 113.26], ['成都', 30.66, 104.07],
  ['重庆', 29.56, 106.55], ['武汉', 30.59, 114.31], ['西安', 34.34, 108.94], ['杭州', 30.27, 120.16],
  ['长沙', 28.23, 112.94], ['昆明', 24.88, 102.83], ['厦门', 24.48, 118.09], ['沈阳', 41.8, 123.43],
  ['哈尔滨', 45.8, 126.54], ['兰州', 36.06, 103.83], ['乌鲁木齐', 43.83, 87.62], ['郑州', 34.75, 113.63],
  ['南宁', 22.82, 108.37], ['拉萨', 29.65, 91.14], ['济南', 36.65, 117.12], ['海口', 20.04, 110.2],
]

/** From far away the city is one of many. */
function cities(tile: Tile): string {
  const marks = cityList.map(([name, latitude, longitude]) => {
    const at = toPlan({ latitude, longitude })
    const [x, y] = pixel(tile, at).split(' ')
    return `<circle cx="${x}" cy="${y}" r="3" fill="#8a8577"/><text x="${x}" y="${y}" dy="-7" fill="#4f4c45" font-size="12">${name}</text>`
  })
  return `<g text-anchor="middle">${marks.join('')}</g>`
}
