import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { store } from '@/store'
import { useRedDots } from './useRedDots'

const minute = 60_000

beforeEach(() => {
  vi.useFakeTimers()
  store.commit('app/SET_BOOTSTRAPPED', true)
})
afterEach(() => vi.useRealTimers())

it('looks for news every three minutes, for members and as long as the page lives', async () => {
  const fetchAll = vi.spyOn(store, 'dispatch').mockResolvedValue(undefined as never)
  const page = mount({ setup: useRedDots, render: () => null })
  vi.advanceTimersByTime(4 * minute)
  expect(fetchAll).not.toHaveBeenCalled()

  store.commit('session/SET_SESSION', { status: 'authenticated', accessToken: 'a', userId: '7' })
  await nextTick()
  vi.advanceTimersByTime(7 * minute)
  expect(fetchAll.mock.calls).toEqual(Array(3).fill(['indexRedDot/fetchAll']))

  store.commit('session/CLEAR_SESSION')
  await nextTick()
  vi.advanceTimersByTime(4 * minute)
  store.commit('session/SET_SESSION', { status: 'authenticated', accessToken: 'a', userId: '7' })
  page.unmount()
  await nextTick()
  vi.advanceTimersByTime(4 * minute)
  expect(fetchAll).toHaveBeenCalledTimes(3)
})
