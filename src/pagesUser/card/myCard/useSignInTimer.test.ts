import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { noteClock } from '@/services/request/serverClock'
import { store } from '@/store'
import type { CardState } from './context'
import { useSignInTimer } from './useSignInTimer'

const minute = 60_000
const now = Date.parse('2026-03-02T10:00:00Z')

beforeEach(() => void vi.useFakeTimers({ now }))
afterEach(() => vi.useRealTimers())

it.each([
  ['a guest', false, 0, 0.5],
  ['a member whose session ends', true, 10, 10.5],
  ['a member whose session has no end', true, 0, Infinity],
])('asks %s who looks around to sign in, by the server’s clock', async (_, isMember, lifetime, asked) => {
  // The phone is an hour ahead.
  noteClock()(new Date(now - 60 * minute).toUTCString())
  const expiresAt = lifetime && now + (lifetime - 60) * minute
  store.commit('session/SET_SESSION', { accessToken: 'a', status: 'authenticated', expiresAt })
  const ask = vi.fn()
  const page = effectScope()
  const state = reactive({ isShareEntry: true, isShown: false, activeTab: 'shop', isMember }) as unknown as CardState
  page.run(() => useSignInTimer(state, ask))
  state.isShown = true
  await nextTick()
  vi.advanceTimersByTime((Math.min(asked, 60) - 0.1) * minute)
  expect(ask).not.toHaveBeenCalled()
  vi.advanceTimersByTime(0.2 * minute)
  expect(ask).toHaveBeenCalledTimes(asked < Infinity ? 1 : 0)
  page.stop()
})
