import { expect, test } from 'vitest'
import {
  coordinateOrDefault,
  defaultMapCenter,
  distanceMeters,
  isUsableCoordinate,
  parseCoordinate,
} from './coordinates'

test.each([
  [{ lat: '23.1', lng: '113.2' }, { latitude: 23.1, longitude: 113.2 }],
  [{ latitude: 0, longitude: 0 }, { latitude: 0, longitude: 0 }],
  [{ latitude: null, lat: 1, longitude: 2 }, { latitude: 1, longitude: 2 }],
  [{ latitude: '', longitude: 113 }, null],
  [{ latitude: 91, longitude: 113 }, null],
  [{ latitude: 'north', longitude: 113 }, null],
  ['23.1,113.2', null],
])('reads the point of %o', (record, point) => {
  expect(parseCoordinate(record)).toEqual(point)
})

test('sends a record without a position to the default centre', () => {
  expect(isUsableCoordinate(0, 113)).toBe(false)
  expect(coordinateOrDefault(0, 113)).toEqual(defaultMapCenter)
  expect(coordinateOrDefault('31.2', '121.4')).toEqual({ latitude: 31.2, longitude: 121.4 })
})

test('measures along the ground', () => {
  const [north, south] = [{ latitude: 23, longitude: 113 }, { latitude: 24, longitude: 113 }]
  expect(distanceMeters(north, south)).toBeCloseTo(111_195, -1)
  expect(distanceMeters({}, south)).toBeNull()
})
