import { expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { localMarkerAvatar } from '@/services/map/markers'
import { downloadFile } from '@/shell/media/download'
import { useAvatarMarkers } from './useAvatarMarkers'

vi.mock('@/shell/media/download')

const { createMarkers, prepareMarkerIcons } = useAvatarMarkers()
const place = { latitude: '23.1', longitude: 113.2 }

it('puts the first person on top, and leaves out who is nowhere', () => {
  const people = [
    { id: 1, ...place },
    { id: 2, ...place, latitude: 'abc' },
    { id: 3, ...place, longitude: 181 },
    { id: '4', ...place, latitude: 0 },
  ]
  const ids = (options = {}) => createMarkers(people, options).map(({ id }) => id)
  expect(ids()).toEqual([4, 1])
  expect(ids({ reverse: false, getId: (_: unknown, index: number) => index + 1 })).toEqual([1, 4])
})

it.each([
  ['欧阳建国强', '欧阳建国强'],
  ['欧阳建国强大', '欧阳建国强...'],
  ['茶🍵🍵🍵🍵🍵', '茶🍵🍵🍵🍵...'],
  ['', '用户'],
  [null, '用户'],
])('names %j %s', (name, label) => {
  expect(createMarkers([{ ...place, name }])[0]?.label?.content).toBe(label)
})

it('fetches each face once, and again when that failed', async () => {
  const people = ['https://faces.example/1.png', 'http://faces.example/2.png', null].map((icon) => ({
    ...place,
    icon,
  }))
  const faces = () => createMarkers(people, { reverse: false }).map(({ iconPath }) => iconPath)
  const download = vi.mocked(downloadFile)

  download.mockRejectedValueOnce(new Error('offline'))
  await prepareMarkerIcons(people)
  expect(faces()).toEqual([localMarkerAvatar, localMarkerAvatar, localMarkerAvatar])

  download.mockResolvedValue('blob:face')
  await Promise.all([prepareMarkerIcons(people), prepareMarkerIcons(people)])
  await prepareMarkerIcons(people)
  expect(faces()).toEqual(['blob:face', localMarkerAvatar, localMarkerAvatar])
  expect(download).toHaveBeenCalledTimes(2)
})

it.each([
  [2, 'blob:late', 3],
  [9, localMarkerAvatar, 5],
])('asks again for a face that fails %i times, and shows %s after %i requests', async (failures, shown, requests) => {
  vi.useFakeTimers()
  const people = [{ ...place, icon: `https://faces.example/late${failures}.png` }]
  const face = computed(() => createMarkers(people)[0]?.iconPath)
  const download = vi.mocked(downloadFile).mockReset().mockResolvedValue('blob:late')
  for (let count = 0; count < failures; count++) download.mockRejectedValueOnce(new Error('offline'))
  await prepareMarkerIcons(people)
  expect(face.value).toBe(localMarkerAvatar)
  await vi.advanceTimersByTimeAsync(30_000)
  await prepareMarkerIcons(people)
  await vi.advanceTimersByTimeAsync(30_000)
  expect([face.value, download.mock.calls.length]).toEqual([shown, requests])
  vi.useRealTimers()
})
