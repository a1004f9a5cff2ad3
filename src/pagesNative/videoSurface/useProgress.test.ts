/*
 * Checks on a fake clock how useProgress treats the times a player reports around a jump, and how
 * seconds are written.
 */
import { ref } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { VideoSurfaceState } from '@/services/feed/videoSurface'
import { formatTime, useProgress } from './useProgress'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('does not jump back while the player still tells the time from before', () => {
  const key = ref('a')
  const state = () => ({ initialTime: 0, duration: 0 }) as VideoSurfaceState
  const { follow, jumpTo, percent } = useProgress(state, () => key.value)
  follow(2, 20)
  jumpTo(10)
  // 2.2 is more than a second away from 10, so it is ignored and the bar stays at 10 of 20.
  expect([follow(2.2, 20), percent.value]).toEqual([false, 50])
  // 10.5 is near enough to end the jump; after that even 2 counts.
  expect([follow(10.5, 20), follow(2, 20), percent.value]).toEqual([true, true, 10])
  jumpTo(10)
  vi.advanceTimersByTime(2000)
  expect([follow(4, 20), percent.value]).toEqual([true, 20])
  // The watcher is synchronous, so no tick is needed.
  key.value = 'b'
  expect(percent.value).toBe(0)
})

it.each([
  [NaN, '0:00'],
  [65.9, '1:05'],
  [3600, '60:00'],
])('writes %s seconds as %s', (seconds, text) => {
  expect(formatTime(seconds)).toBe(text)
})
