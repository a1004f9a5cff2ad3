import { flushPromises } from '@vue/test-utils'
import { effectScope } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { videoApi } from '@/services/feed/videoApi'
import type { ApiResult } from '@/services/request/client'
import { useVideoFeed } from './useVideoFeed'

vi.mock('@/services/feed/contentApi')
vi.mock('@/services/feed/videoApi')

const list = vi.mocked(videoApi.list)
const film = (id: number) => ({ id, videos: [{ url: `https://media.example/${id}.mp4` }] })
const filmsFrom = (first: number) => Array.from({ length: 10 }, (_, place) => film(first + place))
const answer = (data: object) => ({ data }) as ApiResult<object>
let feed: ReturnType<typeof useVideoFeed>

beforeEach(() => {
  list.mockReset().mockImplementation(async ({ page, type }) =>
    answer({ data: filmsFrom(type * 100 + page * 10), last_page: 2 }),
  )
  feed = effectScope().run(() => useVideoFeed(() => ''))!
})

const shown = () => feed.items.value.map(({ id }) => id)

it('shows the video at once that it is opened with, and no video twice', async () => {
  list.mockResolvedValueOnce(answer({ data: [film(5), { id: 6 }, film(7)], total: 3 }))
  const starting = feed.start('5', film(5))
  expect(shown()).toEqual([5])
  await starting
  expect([shown(), feed.hasMore.value]).toEqual([[5, 7], false])
})

it('reads the video that an address names, and asks again when the network is back', async () => {
  list.mockRejectedValueOnce(new Error('没有网络'))
  vi.mocked(contentApi.detail).mockRejectedValueOnce(new Error('没有网络')).mockResolvedValue(answer(film(5)))
  await feed.start('5')
  expect([shown(), feed.error.value]).toEqual([[], '没有网络'])
  await feed.loadMore()
  expect(shown()).toEqual([5, ...filmsFrom(210).map(({ id }) => id)])
})

it('asks for more three videos before the end, and again for a page that failed', async () => {
  await feed.start('5', film(5))
  feed.select(7)
  expect(list).toHaveBeenCalledOnce()
  list.mockRejectedValueOnce(new Error('服务器忙'))
  feed.select(8)
  await flushPromises()
  expect([feed.error.value, shown().length]).toEqual(['服务器忙', 11])
  await Promise.all([feed.loadMore(), feed.loadMore()])
  await feed.loadMore()
  expect(list.mock.calls.map(([{ page }]) => page)).toEqual([1, 2, 2])
  expect([feed.error.value, shown().length]).toEqual(['', 21])
})

it('drops what comes late for another list', async () => {
  let arrive = (_: Awaited<ReturnType<typeof videoApi.list>>) => {}
  list.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  void feed.start('5', film(5))
  await feed.switchType(3)
  arrive(answer({ data: [film(9)] }))
  await flushPromises()
  expect(shown()).toEqual(filmsFrom(310).map(({ id }) => id))
})

it.each([
  ['before it', [11, 12, 13], 1, 11, 12],
  ['itself', [11, 12, 13], 1, 12, 13],
  ['the last one', [11, 12, 13], 2, 13, 12],
  ['the only one', [11], 0, 11, undefined],
])('stays at its place when a video is deleted: %s', async (_, ids, index, deleted, current) => {
  list.mockResolvedValue(answer({ data: ids.map(film), last_page: 1 }))
  await feed.start('11', film(11))
  feed.select(index)
  feed.remove(String(deleted))
  expect(feed.items.value[feed.index.value]?.id).toBe(current)
})
