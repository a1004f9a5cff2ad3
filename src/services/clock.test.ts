import { afterEach, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import { startClock } from './clock'
import { relativeTimeText } from './values/dates'

const minute = 60_000

afterEach(() => vi.useRealTimers())

it('lets what is shown of a time move on while the app is in sight, and catch up when it comes back', () => {
  vi.useFakeTimers()
  startClock()
  const written = Date.now()
  const shown = computed(() => relativeTimeText(written))
  expect(shown.value).toBe('刚刚')
  vi.advanceTimersByTime(3 * minute)
  expect(shown.value).toBe('3 分钟前')

  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  vi.advanceTimersByTime(2 * minute)
  expect(shown.value).toBe('3 分钟前')
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(shown.value).toBe('5 分钟前')
})
