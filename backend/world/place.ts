import { chance } from '../city/plan'
import { regionIn } from './region'
import { places, type Place } from './seed/places'

export interface Point {
  latitude: number
  longitude: number
}

/** A record as it comes from outside or from a member who gave no position. */
interface Located {
  latitude?: unknown
  longitude?: unknown
}

/** The point of a record, or none when it has no usable coordinates. */
export function pointOf(record: Located): Point | undefined {
  const [latitude, longitude] = [Number(record.latitude), Number(record.longitude)]
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** Kilometres from a point to a record; none when either has no position. */
export function distanceTo(origin: Point | undefined, record: Located): number | undefined {
  const point = pointOf(record)
  return origin && point && Number(distanceBetween(origin, point).toFixed(3))
}

/** Rows by their distance to a point; those without a position come last. */
export function nearestFirst<Row>(
  rows: Row[],
  origin: Point | undefined,
  positionOf: (row: Row) => Located,
): Row[] {
  return rows
    .map((row) => ({ row, distance: distanceTo(origin, positionOf(row)) ?? Number.MAX_VALUE }))
    .sort((one, other) => one.distance - other.distance)
    .map(({ row }) => row)
}

export function nearestPlace(point: Point): Place {
  return places.reduce((nearest, place) =>
    distanceBetween(point, place) < distanceBetween(point, nearest) ? place : nearest,
  )
}

/** Where an address lies: at the place it names, or else somewhere about one of its district or its city. */
export function locate(address: string): Point | undefined {
  const region = regionIn(address)
  const isNamed = ({ name, address: street }: Place) => address.includes(street) || address.includes(name)
  if (!region) return places.find(isNamed)
  const near = places.filter((place) => place.region.startsWith(region.city))
  const named = near.find(isNamed)
  if (named) return named
  const place = near.find((candidate) => candidate.region.endsWith(region.area)) ?? near[0]
  return place && somewhereAbout(place, address)
}

/** At most a kilometre off, and always there for the same address: contacts would hide each other on the map. */
function somewhereAbout({ latitude, longitude }: Point, address: string): Point {
  const letters = Array.from(address, (letter) => letter.charCodeAt(0))
  const offset = (salt: number) => (chance(salt, ...letters) - 0.5) / 70
  return { latitude: latitude + offset(1), longitude: longitude + offset(2) }
}

const earthDiameter = 12742

/** Kilometres. */
export function distanceBetween(from: Point, to: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const squaredHalfSine = (start: number, end: number) => Math.sin(radians(end - start) / 2) ** 2
  const arc =
    squaredHalfSine(from.latitude, to.latitude) +
    Math.cos(radians(from.latitude)) *
      Math.cos(radians(to.latitude)) *
      squaredHalfSine(from.longitude, to.longitude)
  return earthDiameter * Math.asin(Math.sqrt(arc))
}
