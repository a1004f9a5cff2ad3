import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { useCountdown } from './useCountdown'

it("counts the seconds that the app spent asleep, and goes on where the phone's clock is put back", () => {
  vi.useFakeTimers()
  const { left, start } = effectScope().run(() => useCountdown(60))!
  start()
  vi.advanceTimersByTime(2000)
  expect(left.value).toBe(58)

  vi.setSystemTime(Date.now() + 30_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(27)

  vi.setSystemTime(Date.now() - 3_600_000)
  vi.advanceTimersByTime(2000)
  expect(left.value).toBe(25)

  vi.setSystemTime(Date.now() + 3_660_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(0)
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})
