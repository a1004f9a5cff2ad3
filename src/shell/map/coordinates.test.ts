import { expect, test } from 'vitest'
import { gcj02ToWgs84, wgs84ToGcj02 } from './coordinates'

test('moves a satellite fix onto the map and keeps its other fields', () => {
  const point = wgs84ToGcj02({ latitude: 39.90734, longitude: 116.39089, accuracy: 30 })
  expect(point.latitude).toBeCloseTo(39.90874, 4)
  expect(point.longitude).toBeCloseTo(116.39713, 4)
  expect(point.accuracy).toBe(30)
})

test('leaves points outside the mainland where they are', () => {
  const west = { latitude: 40, longitude: 72 }
  expect(wgs84ToGcj02(west)).toEqual(west)
})

test('finds the way back', () => {
  const point = { latitude: 23.129112, longitude: 113.264385 }
  const back = gcj02ToWgs84(wgs84ToGcj02(point))
  expect(back.latitude).toBeCloseTo(point.latitude, 7)
  expect(back.longitude).toBeCloseTo(point.longitude, 7)
})
