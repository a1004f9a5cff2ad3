import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref, shallowRef } from 'vue'
import { useAvatarMarkers } from '@/composables/useAvatarMarkers'
import { buildLocationMarker, type MapMarker } from '@/services/map/markers'
import { drawPicture } from '@/shell/canvas'
import { useMarkerPictures } from './useMarkerPictures'

vi.mock('@/shell/canvas', () => ({ loadPicture: async () => ({}), drawPicture: vi.fn() }))

const scope = effectScope()
const people = (...names: string[]): MapMarker[] =>
  useAvatarMarkers().createMarkers(
    names.map((name, id) => ({ id, name, latitude: 1, longitude: 1 })),
    { reverse: false },
  )

let test = 0
/** Faces are kept for the app's whole run: each test has people of its own. */
const named = (count: number) => Array.from({ length: count }, (_, index) => `${test} ${index}`)

beforeEach(() => {
  test++
  vi.useFakeTimers()
  vi.mocked(drawPicture).mockReset().mockImplementation(async () => `blob:${test}`)
})
afterEach(() => void vi.useRealTimers())

function show(list: MapMarker[]) {
  const markers = shallowRef(list)
  const suspended = ref(false)
  const drawn = scope.run(() => useMarkerPictures(() => markers.value, () => suspended.value))!
  return { markers, suspended, drawn }
}

async function pause(): Promise<void> {
  await nextTick()
  await vi.advanceTimersByTimeAsync(80)
  await flushPromises()
}

it('draws each face with its name once, and leaves pins alone', async () => {
  const pin = buildLocationMarker({ latitude: 1, longitude: 1 })!
  const { markers, drawn } = show([...people(...named(2)), pin])
  await pause()
  expect(drawn.value).toHaveLength(3)
  expect(drawn.value[0]).toMatchObject({ iconPath: `blob:${test}`, width: 67, height: 57 })
  expect(drawn.value[0]).not.toHaveProperty('label')
  expect(drawn.value[2]).toEqual(pin)
  markers.value = people(...named(3))
  await pause()
  expect([drawn.value.length, vi.mocked(drawPicture).mock.calls.length]).toEqual([3, 3])
})

it('draws quick changes once, and none while suspended', async () => {
  const { markers, suspended, drawn } = show(people(...named(1)))
  await nextTick()
  vi.advanceTimersByTime(79)
  markers.value = people(...named(2))
  await pause()
  expect(drawn.value).toHaveLength(2)
  suspended.value = true
  markers.value = []
  await pause()
  expect(drawn.value).toHaveLength(2)
  suspended.value = false
  await pause()
  expect(drawn.value).toHaveLength(0)
})

it('shows a crowd as it comes, and gives up on one that is gone', async () => {
  const waiting: (() => void)[] = []
  vi.mocked(drawPicture).mockImplementation(
    () => new Promise((resolve) => waiting.push(() => resolve('blob:face'))),
  )
  const { markers, drawn } = show(people(...named(9)))
  await pause()
  expect([waiting.length, drawn.value.length]).toEqual([4, 0])
  waiting.forEach((finish) => finish())
  await flushPromises()
  expect([waiting.length, drawn.value.length]).toEqual([8, 4])
  markers.value = []
  await pause()
  waiting.forEach((finish) => finish())
  await flushPromises()
  expect([waiting.length, drawn.value.length]).toEqual([8, 0])
})

it('leaves people on the map while a face that comes late is drawn', async () => {
  const [person] = people(...named(1))
  const { markers, drawn } = show([person!])
  await pause()
  let finish = (_: string) => {}
  vi.mocked(drawPicture).mockReturnValue(new Promise((resolve) => (finish = resolve)))
  markers.value = [{ ...person!, iconPath: 'blob:late' }]
  await pause()
  expect(drawn.value).toMatchObject([{ iconPath: `blob:${test}` }])
  finish('blob:drawn')
  await flushPromises()
  expect(drawn.value).toMatchObject([{ iconPath: 'blob:drawn' }])
})

it('keeps the plain picture and the name of a face that can’t be drawn', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.mocked(drawPicture).mockRejectedValue(new Error('out of memory'))
  const list = people(...named(1))
  const { drawn } = show(list)
  await pause()
  expect(drawn.value).toEqual(list)
})
