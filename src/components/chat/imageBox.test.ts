/*
 * Checks the room kept for pictures and videos before they load, with sizes that reach each limit
 * and a side of 0.
 */
import { expect, it } from 'vitest'
import { messagePictureBox, messageVideoBox } from './imageBox'

// 900 by 1600 is scaled by 200 / 1600 to 112.5 by 200, and rounds to 113. 4000 by 300 would be 15
// high, and is raised to 0.3 of 200, which is 60.
it.each([
  [1600, 1200, 200, 150],
  [900, 1600, 113, 200],
  [4000, 300, 200, 60],
  [90, 80, 90, 80],
  [0, 80, 150, 150],
])('keeps room for a picture of %i by %i', (width, height, ...box) => {
  expect(Object.values(messagePictureBox({ width, height }, 200))).toEqual(box)
})

// 1920 by 1080 would be 202.5 high at a width of 360, and is raised to 210. A square counts as
// wide and is cut to 300; 990 by 1000 counts as tall, and its 396 is cut to 320.
it.each([
  [1920, 1080, 360, 210],
  [1080, 1920, 225, 400],
  [1000, 1000, 360, 300],
  [990, 1000, 320, 400],
  [1920, 0, 340, 255],
])('keeps room for a video of %i by %i', (width, height, ...box) => {
  expect(Object.values(messageVideoBox({ width, height }))).toEqual(box)
})
