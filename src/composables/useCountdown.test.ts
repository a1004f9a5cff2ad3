import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useCountdown } from './useCountdown'

it('counts the seconds that the app spent asleep', () => {
  vi.useFakeTimers()
  const { left, start } = effectScope().run(() => useCountdown(60))!
  start()
  vi.advanceTimersByTime(2000)
  expect(left.value).toBe(58)

  vi.setSystemTime(Date.now() + 30_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(27)

  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(0)
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})
