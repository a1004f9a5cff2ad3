/*
 * Pins the numbers of the layout for a column of four tools and for the shadows. The column cases
 * vary only the bottom of the room, which decides whether buttons keep their place, move up or
 * shrink.
 */
import { expect, it } from 'vitest'
import { barShadowBox, layoutToolColumn, toolButtonBoxes } from './toolLayout'

const tools = ['a', 'b', 'c', 'd'].map((key) => ({ key, label: key, icon: '' }))
const room = { preferredTop: 100, minTop: 50, rightEdge: 363, size: 76, gap: 16, iconSize: 34 }

/** Top and side of each button in a column that ends at `bottom`. */
const column = (bottom: number) =>
  layoutToolColumn(tools, { ...room, bottom }).map(({ background }) => [
    parseFloat(background.top),
    parseFloat(background.width),
  ])

// At 420 the column is 4 * 76 + 3 * 16 = 352 high, so it starts at 68. At 350 only 300 are left:
// gaps stay 16 and buttons shrink to (300 - 48) / 4 = 63.
it.each([
  ['stand where they should', 500, [100, 192, 284, 376], 76],
  ['move up to end in time', 420, [68, 160, 252, 344], 76],
  ['shrink between their gaps', 350, [50, 129, 208, 287], 63],
  ['vanish without any room', 40, [50, 50, 50, 50], 0],
])('tools %s', (_, bottom, tops, size) => {
  expect(column(bottom)).toEqual(tops.map((top) => [top, size]))
})

// The left side is 363 - 76 = 287; the icon is inset by (76 - 34) / 2 = 21.
it('tools end at the right edge, with their icons in the middle', () => {
  const [first] = layoutToolColumn(tools, { ...room, bottom: 500 })
  expect(first?.background).toMatchObject({ left: '287px' })
  expect(first?.image).toEqual({ top: '121px', left: '308px', width: '34px', height: '34px' })
})

it('shadows reach beyond what casts them', () => {
  expect(toolButtonBoxes({ top: 10, left: 20, size: 38 }).shadow).toEqual({
    top: '4px',
    left: '14px',
    width: '50px',
    height: '50px',
  })
  expect(barShadowBox({ top: 0, left: 0, width: 160, height: 35 })).toEqual({
    top: '-12px',
    left: '-12px',
    width: '184px',
    height: '59px',
  })
})
