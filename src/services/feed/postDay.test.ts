import { expect, it } from 'vitest'
import { dayOf, placeOf } from './postDay'

it.each([
  [{ address: '东风中路318号', name: '云帆大厦' }, '东风中路318号'],
  [{ address: '', name: '云帆大厦' }, '云帆大厦'],
  [null, ''],
])('places a post at %j', (locations, place) => {
  expect(placeOf({ locations })).toBe(place)
})

it.each([
  ['2024-05-06 10:00:00', { day: '6', month: '5月' }],
  ['昨天', { day: '', month: '' }],
  [undefined, { day: '', month: '' }],
])('dates a post of %j', (created_at, day) => {
  expect(dayOf({ created_at })).toEqual(day)
})
