import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useRowDrag } from './useRowDrag'

const rowHeight = 100
const drop = vi.fn()
const change = vi.fn()
let area: HTMLElement
let isDisabled: boolean
let scope = effectScope()
let rows: ReturnType<typeof useRowDrag>

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  area = document.createElement('div')
  vi.spyOn(area, 'getBoundingClientRect').mockReturnValue({ top: 0, bottom: 1000 } as DOMRect)
  isDisabled = false
  scope = effectScope()
  rows = scope.run(() =>
    useRowDrag({ rowHeight: () => rowHeight, count: () => 5, isDisabled: () => isDisabled, area: () => area, drop, change }),
  )!
})

afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const finger = (clientY: number, clientX = 50, pointerId = 1) => ({ pointerId, clientX, clientY })
const places = () => [0, 1, 2, 3, 4].map(rows.placeOf)

it.each<[string, moves: number[], drops: number[][]]>([
  ['down past two others', [400, 460], [[1, 3]]],
  ['up past the first', [300, -500], [[1, 0]]],
  ['less than half a row', [349], []],
  ['away and back again', [600, 300], []],
])('drags a row %s', (_, moves, drops) => {
  rows.press(1, finger(300), 0)
  moves.forEach((y) => rows.move(finger(y)))
  rows.end(finger(0))
  expect(drop.mock.calls).toEqual(drops)
  expect(change.mock.calls).toEqual([[true], [false]])
})

it('lets the rows between make room', () => {
  rows.press(1, finger(300), 0)
  rows.move(finger(500))
  expect(places()).toEqual([0, 3, 1, 2, 4])
  rows.move(finger(200))
  expect(places()).toEqual([1, 0, 2, 3, 4])
})

it('takes hold of a row that is pressed long enough, unless the finger moves on', () => {
  rows.press(0, finger(50))
  rows.move(finger(58))
  vi.advanceTimersByTime(279)
  expect(change).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(change).toHaveBeenCalledWith(true)
  rows.end(finger(58))

  change.mockClear()
  for (const [y, x] of [[59, 50], [50, 41]] as const) {
    rows.press(0, finger(50))
    rows.move(finger(y, x))
    vi.advanceTimersByTime(1000)
  }
  expect(change).not.toHaveBeenCalled()
})

it('follows one finger only', () => {
  rows.press(0, finger(50), 0)
  rows.press(4, finger(450, 50, 2), 0)
  rows.move(finger(450, 50, 2))
  rows.end(finger(450, 50, 2))
  expect(change.mock.calls).toEqual([[true]])
  rows.move(finger(150))
  rows.end(finger(150))
  expect(drop.mock.calls).toEqual([[0, 1]])
})

it('changes nothing when the drag is cancelled or the list disabled meanwhile', () => {
  for (const isCancelled of [true, false]) {
    rows.press(0, finger(50), 0)
    rows.move(finger(450))
    isDisabled = !isCancelled
    rows.end(finger(450), isCancelled)
  }
  expect(drop).not.toHaveBeenCalled()
  expect(change).toHaveBeenLastCalledWith(false)
})

it('scrolls near an edge that the finger moves to, and takes the row along', () => {
  rows.press(0, finger(990), 0)
  vi.advanceTimersByTime(500)
  expect(area.scrollTop).toBe(0)
  rows.move(finger(995))
  vi.advanceTimersByTime(500)
  expect(area.scrollTop).toBeGreaterThan(100)
  expect(places()[0]).toBe(Math.min(4, Math.round((area.scrollTop + 5) / rowHeight)))
  rows.end(finger(995))
  const { scrollTop } = area
  vi.advanceTimersByTime(500)
  expect(area.scrollTop).toBe(scrollTop)
})
