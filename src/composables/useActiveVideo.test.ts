import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { useActiveVideo } from './useActiveVideo'

let videos: ReturnType<typeof useActiveVideo>
let now = 0

beforeEach(async () => {
  // Nobody has moved anything for a while.
  vi.useFakeTimers({ toFake: ['Date'], now: (now += 1000) })
  await openPages({ feed: { setup: () => ((videos = useActiveVideo()), () => null) } })
  videos.playVideo(5)
})
afterEach(() => vi.useRealTimers())

it('goes on when the page moves because the phone was turned', () => {
  topPage()!.emit('pageScroll', 40)
  expect(videos.activeVideoId.value).toBe('5')
})

it.each(['touchmove', 'wheel', 'keydown'])('stops when the page follows a %s', (type) => {
  window.dispatchEvent(new Event(type))
  topPage()!.emit('pageScroll', 40)
  expect(videos.activeVideoId.value).toBe('')
})
