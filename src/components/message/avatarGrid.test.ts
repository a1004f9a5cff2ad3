import { expect, it } from 'vitest'
import { avatarGrid } from './avatarGrid'

it.each([
  [0, []],
  [1, [1]],
  [2, [2]],
  [3, [1, 2]],
  [4, [2, 2]],
  [5, [2, 3]],
  [7, [1, 3, 3]],
  [9, [3, 3, 3]],
])('%i faces stand in rows of %j', (count, rows) => {
  const faces = Array.from({ length: count }, (_, index) => index)
  const grid = avatarGrid(faces)
  expect(grid.map((row) => row.length)).toEqual(rows)
  expect(grid.flat()).toEqual(faces)
})
