import { flushPromises } from '@vue/test-utils'
import { effectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { contentApi } from '@/services/feed/contentApi'
import { videoApi } from '@/services/feed/videoApi'
import { feedback } from '@/services/feedback/feedback'
import type { ApiResult } from '@/services/request/client'
import { usePlayback } from './usePlayback'
import { useVideoFeed } from './useVideoFeed'

vi.mock('@/services/feed/contentApi')
vi.mock('@/services/feed/videoApi')

const list = vi.mocked(videoApi.list)
const reportView = vi.mocked(videoApi.reportView)
const film = (id: number) => ({ id, videos: [{ url: `https://media.example/${id}.mp4` }] })
const page = (ids: number[], last_page: number) => ({ data: { data: ids.map(film), last_page } }) as ApiResult<object>
const command = vi.fn()
let playback: ReturnType<typeof usePlayback>

beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.mocked(contentApi.detail).mockResolvedValue({} as ApiResult<object>)
  reportView.mockReset().mockResolvedValue({} as ApiResult)
  list.mockReset().mockResolvedValueOnce(page([2], 2))
  const feed = effectScope().run(() => {
    const feed = useVideoFeed(() => '')
    playback = usePlayback(feed, { memberId: () => '', isEnabled: () => true, command })
    return feed
  })!
  await feed.start('1', film(1))
})
afterEach(() => void vi.useRealTimers())

it('tells once how far a video was watched, when it is left', () => {
  playback.noteTime(4, 8)
  playback.noteTime(1, 8)
  playback.select(1)
  playback.select(0)
  playback.leave()
  vi.runAllTimers()
  expect(reportView.mock.calls).toEqual([['1', 4, 8]])
})

it('waits for the next page at the end of the list', async () => {
  list.mockResolvedValueOnce(page([3], 2))
  playback.select(1)
  await playback.next()
  expect(playback.currentId.value).toBe('3')
  await playback.next()
  expect([playback.paused.value, playback.currentId.value]).toEqual([false, '3'])
  await playback.next({ hasEnded: true })
  expect(playback.paused.value).toBe(true)
  expect(feedback.toast).toHaveBeenLastCalledWith('暂时没有更多视频了')
})

it('stays where the member has gone while the next page was on its way', async () => {
  let arrive = (_: Awaited<ReturnType<typeof videoApi.list>>) => {}
  list.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  playback.select(1)
  void playback.next()
  playback.select(0)
  arrive(page([3], 2))
  await flushPromises()
  expect(playback.currentId.value).toBe('1')
})

it('goes on from a video that was deleted or has failed', async () => {
  list.mockResolvedValueOnce(page([3], 2))
  playback.togglePlay()
  playback.noteTime(4, 8)
  playback.remove('1')
  vi.runAllTimers()
  expect([playback.currentId.value, playback.paused.value]).toEqual(['2', false])
  expect(reportView).toHaveBeenCalledWith('1', 4, 8)
  playback.fail()
  await playback.next()
  expect([playback.currentId.value, playback.playable.value]).toEqual(['3', true])
})

it('keeps a like that is newer than what the server says', async () => {
  let answer = (_: ApiResult<object>) => {}
  vi.mocked(contentApi.detail).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const refreshing = playback.refresh()
  playback.current.value!.liked = true
  answer({ data: film(1) } as ApiResult<object>)
  await refreshing
  expect(playback.current.value!.liked).toBe(true)
})

it.each([
  [50, 8, [['seek', '1', 4]]],
  [120, 8, [['seek', '1', 8]]],
  [50, 0, []],
  [50, NaN, []],
])('goes to %s %% of %s seconds', (percent, duration, commands) => {
  command.mockReset()
  playback.seek(percent, duration)
  expect(command.mock.calls).toEqual(commands)
})
