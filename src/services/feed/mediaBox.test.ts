import { expect, it } from 'vitest'
import { feedPictureBox, feedVideoBox } from './mediaBox'

it.each([
  [undefined, 550, 550],
  [{ width: 1000, height: 500 }, 550, 275],
  [{ width: 300, height: 600 }, 275, 550],
])('gives a single picture of %j the room of %i by %i', (size, width, height) => {
  expect(feedPictureBox(size)).toEqual({ width, height })
})

it.each([
  [{ width: 9, height: 16, vertical: false }, 360, 640],
  [{ width: 1280, height: 720, vertical: true }, 680, 382.5],
  [{ width: 0, height: 720, vertical: false }, 680, 382.5],
  [{ width: NaN, height: 0, vertical: true }, 360, 640],
])('gives a video of %j the room of %i by %d', (video, width, height) => {
  const box = feedVideoBox(video)
  expect([box.width, box.height]).toEqual([expect.closeTo(width), expect.closeTo(height)])
})
