import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { PlaceItem } from '@/services/location/places'
import { createPlaceSearch, formatPlaceDistance } from './placeSearch'

const start = { latitude: 23, longitude: 113 }
const place = (id: string): PlaceItem => ({ ...start, id, name: id, address: id, distance: 5 })

const nearby = vi.fn()
const search = vi.fn()
const getLocation = vi.fn()
function answerLater() {
  let resolve!: (answer: unknown) => void
  const promise = new Promise((settle) => (resolve = settle))
  return { promise, resolve }
}

const open = () => createPlaceSearch({ nearby, search }, getLocation)

beforeEach(() => {
  vi.useFakeTimers()
  nearby.mockReset().mockResolvedValue({ items: [place('near'), place('far')], city: '广州市' })
  search.mockReset().mockResolvedValue({ items: [place('found')], city: '' })
  getLocation.mockReset().mockResolvedValue({ latitude: '31', longitude: '121' })
})
afterEach(() => vi.useRealTimers())

test('starts where the caller says, with the nearest place chosen', async () => {
  const places = open()
  await places.initialize(start)
  expect(getLocation).not.toHaveBeenCalled()
  expect(places.state).toMatchObject({ mapCenter: start, scale: 16, selected: { id: 'near' } })
})

test('starts where the phone is when the caller says nothing', async () => {
  const places = open()
  await places.initialize({})
  expect(places.state.center).toEqual({ latitude: 31, longitude: 121 })
  expect(places.state.locating).toBe(false)
  await places.locate()
  expect(getLocation.mock.calls).toEqual([[{ automatic: true }], [{}]])
})

test('tells when the phone does not know where it is, and searches the shown map', async () => {
  getLocation.mockRejectedValue(new Error('off'))
  const places = open()
  await places.initialize({})
  expect(places.state.positionError).toContain('未能获取当前位置')
  expect(nearby).not.toHaveBeenCalled()
  places.search('茶')
  await vi.runAllTimersAsync()
  expect(search).toHaveBeenCalledWith('茶', places.state.mapCenter, '', expect.anything())
  expect(places.state.selected).toBeUndefined()
})

test('asks once for a text that is typed in one go', async () => {
  const places = open()
  await places.initialize(start)
  for (const text of ['茶', '茶叶', ' 茶叶城']) places.search(text)
  expect(places.state).toMatchObject({ loading: true, items: [] })
  await vi.advanceTimersByTimeAsync(349)
  expect(search).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(search.mock.calls).toEqual([['茶叶城', start, '广州市', expect.anything()]])
})

test('follows a dragged map, but not a trembling finger', async () => {
  const places = open()
  await places.initialize(start)
  places.moveCenter({ latitude: 23.00005, longitude: 113.00005 })
  await vi.runAllTimersAsync()
  expect(nearby).toHaveBeenCalledTimes(1)
  places.moveCenter({ latitude: 23.0001, longitude: 113 })
  await vi.runAllTimersAsync()
  expect(nearby).toHaveBeenCalledTimes(2)
  expect(places.state.mapCenter).toEqual(start)
})

test('drops an answer that a newer question has overtaken', async () => {
  const late = answerLater()
  nearby.mockReturnValueOnce(late.promise)
  const places = open()
  const first = places.initialize(start)
  places.search('茶')
  late.resolve({ items: [place('late')], city: '' })
  await first
  expect(places.state).toMatchObject({ items: [], loading: true })
  await vi.runAllTimersAsync()
  expect(places.state.items.map(({ id }) => id)).toEqual(['found'])
})

test('drops a position that comes after the map was dragged', async () => {
  const late = answerLater()
  getLocation.mockReturnValue(late.promise)
  const places = open()
  const first = places.initialize({})
  places.moveCenter(start)
  late.resolve({ latitude: 31, longitude: 121 })
  await first
  expect(places.state.center).toEqual(start)
})

test('shows what went wrong until it is tried again', async () => {
  nearby.mockRejectedValueOnce(new Error('地点查询过于频繁，请稍后重试'))
  const places = open()
  await places.initialize(start)
  expect(places.state).toMatchObject({ error: '地点查询过于频繁，请稍后重试', loading: false })
  await places.retry()
  expect(places.state).toMatchObject({ error: '', selected: { id: 'near' } })
})

test.each([
  [null, ''],
  [0, '0米'],
  [999.4, '999米'],
  [1234, '1.2公里'],
])('writes a distance of %s as "%s"', (metres, text) => {
  expect(formatPlaceDistance(metres)).toBe(text)
})
