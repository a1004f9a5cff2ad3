import { distanceBetween, nearestPlace, type Point } from '../world/place'
import { places as knownPlaces } from '../world/seed/places'
import { bend, chance, fromPlan, isPark, isWater, pick, streetAt, toPlan, type PlanPoint } from './plan'

interface CityPlace extends Point {
  id: string
  name: string
  address: string
  /** City and district, as in "广州市 天河区". */
  region: string
}

const names = [
  '嘉禾', '天誉', '锦绣', '盛达', '粤海', '珠光', '云山', '金桥', '东方', '恒福', '丽景', '南苑', '华信', '海晖', '星汇',
  '荔湖', '翠竹', '白云', '远洋', '文昌',
]
const kinds = [
  '大厦', '广场', '花园', '商务中心', '酒店', '茶楼', '咖啡馆', '便利店', '小学', '社区医院', '创意园', '美食街', '书店',
  '健身中心', '停车场', '银行',
]

/** Places stand on a grid of their own, some 140 m apart, where there is neither water nor a park. */
const perBlock = 8

function placeAt(column: number, row: number): CityPlace | undefined {
  const offset = (salt: number) => 0.2 + chance(column, row, salt) * 0.6
  const site = bend((column + offset(1)) / perBlock, (row + offset(2)) / perBlock)
  if (isWater(site) || isPark(Math.floor((column / perBlock) * 4), Math.floor((row / perBlock) * 4))) {
    return undefined
  }
  const point = fromPlan(site)
  const { region } = nearestPlace(point)
  const street = streetAt(Math.round(row / perBlock))
  return {
    ...point,
    id: `${column}-${row}`,
    name: pick(names, column, row, 5) + pick(kinds, column, row, 6),
    address: `${region.replace(' ', '')}${street}${1 + Math.floor(chance(column, row, 7) * 600)}号`,
    region,
  }
}

/** The made-up places of a rectangle of the plan. */
export function placesBetween(northWest: PlanPoint, southEast: PlanPoint): CityPlace[] {
  const found: CityPlace[] = []
  for (let row = Math.floor(northWest.y * perBlock); row <= southEast.y * perBlock; row++) {
    for (let column = Math.floor(northWest.x * perBlock); column <= southEast.x * perBlock; column++) {
      const place = placeAt(column, row)
      if (place) found.push(place)
    }
  }
  return found
}

const landmarks: readonly CityPlace[] = knownPlaces.map((place, index) => ({
  ...place,
  id: `landmark-${index + 1}`,
  address: place.region.replace(' ', '') + place.address,
}))

export interface FoundPlace extends CityPlace {
  /** Metres from the point that was asked for. */
  distance: number
}

/** The places within some metres of a point, nearest first. */
export function placesAround(point: Point, radius: number): FoundPlace[] {
  const { x, y } = toPlan(point)
  const reach = radius / 1000 + 0.3
  const made = placesBetween({ x: x - reach, y: y - reach }, { x: x + reach, y: y + reach })
  return byDistance([...landmarks, ...made], point).filter(({ distance }) => distance <= radius)
}

/** The places of a whole city. */
export function placesIn(city: string, point: Point): FoundPlace[] {
  const inCity = landmarks.filter(({ region }) => region.startsWith(city))
  const near = placesAround(point, 3000).filter(({ id }) => !id.startsWith('landmark'))
  return byDistance([...inCity, ...near], point)
}

/** People write "深圳南山" for "深圳市 南山区". */
const inShort = (text: string) => text.replace(/[省市区县]/g, '')

const cityOf = ({ region }: CityPlace) => inShort(region.split(' ')[0]!)

/**
 * Those whose names or address hold all words, nearest first; where none of the given does, those anywhere, and at
 * last those of the city that the words begin with: few places of other cities are known.
 */
export function placesNamed(keyword: string, given: FoundPlace[], point: Point): FoundPlace[] {
  const typed = inShort(keyword).trim()
  const city = landmarks.map(cityOf).find((name) => typed.startsWith(name)) ?? ''
  const words = [city, ...typed.slice(city.length).trim().split(/\s+/)]
  const isNamed = ({ name, region, address }: CityPlace) => {
    const text = inShort(`${address} ${region.replace(' ', '')}${name}`)
    return words.every((word) => text.includes(word))
  }
  const found = given.filter(isNamed)
  if (found.length) return found
  const elsewhere = landmarks.filter(isNamed)
  const inCity = landmarks.filter((place) => cityOf(place) === city)
  return byDistance(elsewhere.length ? elsewhere : inCity, point)
}

function byDistance(places: readonly CityPlace[], point: Point): FoundPlace[] {
  return places
    .map((place) => ({ ...place, distance: Math.round(distanceBetween(point, place) * 1000) }))
    .sort((one, other) => one.distance - other.distance)
}
