import { expect, it, vi } from 'vitest'
import { useDragSort } from './useDragSort'

/** Three tiles in a row, each 100 wide with a gap of 10. */
const places = [0, 110, 220].map((x) => ({ x, y: 0, side: 100 }))

it.each<[string, [x: number, y: number][], number[][]]>([
  ['onto another tile', [[150, 50], [270, 50]], [[0, 2]]],
  ['past another tile into the free', [[150, 50], [150, 300]], [[0, 1]]],
  ['away and back again', [[150, 50], [20, 20]], []],
  ['nowhere', [], []],
])('drags a tile %s', (_, moves, drops) => {
  const drop = vi.fn()
  const { start, move, end } = useDragSort(() => places, drop)
  start(0, 50, 50)
  moves.forEach(([x, y]) => move(x, y))
  end()
  expect(drop.mock.calls).toEqual(drops)
})

it('draws the picture where the finger took hold of it', () => {
  const { drag, start, move } = useDragSort(() => places, () => {})
  start(1, 120, 30)
  move(60, 40)
  expect(drag.value).toEqual({ from: 1, to: 0, x: 50, y: 10 })
})
