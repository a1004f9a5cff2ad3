import { expect, it } from 'vitest'
import { coveredNames } from './coveredNames'

/** A face 40 wide with a name 16 high below it, whose foot stands on the point. */
const person = (id: number, x: number, y: number, zIndex?: number) => ({
  source: {
    id,
    latitude: 0,
    longitude: 0,
    iconPath: '',
    width: 67,
    height: 56,
    zIndex,
    name: { width: 50, height: 16 },
  },
  x,
  y,
})

const pin = (x: number, y: number) => {
  const { source } = person(9, x, y, 9999)
  return { source: { ...source, width: 16, height: 20, name: undefined, label: { content: '丽景广场' } }, x, y }
}

it.each([
  ['side by side', [person(1, 0, 0), person(2, 60, 0)], []],
  ['one above the other', [person(1, 0, 0), person(2, 0, 56)], []],
  ['behind a face', [person(1, 0, 0), person(2, 20, 30)], [1]],
  ['behind a lifted face', [person(1, 0, 0, 999), person(2, 20, 12)], [2]],
  ['on one point', [person(1, 0, 0.4), person(2, 0, 0)], [1]],
  ['beside a pin with a label', [person(1, 40, 10), pin(0, 0)], [1]],
  ['in a row too close for all names', [person(1, 0, 0), person(2, 45, 0), person(3, 90, 0)], [2]],
])('of people %s', (_, people, covered) => {
  expect([...coveredNames(people)]).toEqual(covered)
})
