import { expect, it } from 'vitest'
import { placeMenu } from './place'

const view = { top: 44, bottom: 800, left: 0, right: 375 }
const menu = { width: 230, height: 60 }
const message = (top: number, bottom: number, left = 60, right = 120) => ({ top, bottom, left, right })

it.each([
  ['above a message', message(300, 340), { left: 8, top: 232, tip: 82, side: 'above' }],
  ['within the right edge', message(300, 340, 340, 370), { left: 137, top: 232, tip: 210, side: 'above' }],
  ['below one at the top', message(60, 100), { top: 108, side: 'below' }],
  ['below one that begins above the screen', message(-500, 100), { top: 108, side: 'below' }],
  ['over one that fills the screen', message(-500, 1200), { top: 392, side: 'over' }],
])('a menu opens %s', (_, pressed, place) => {
  expect(placeMenu(pressed, menu, view)).toMatchObject(place)
})
