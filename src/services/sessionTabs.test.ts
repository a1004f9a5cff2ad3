import { beforeEach, expect, it, vi } from 'vitest'
import { reloadApp } from '@/shell/launch'
import { store } from '@/store'
import type { SessionRecord } from '@/store/modules/session'
import { noteSession } from './sessionGeneration'
import { followOtherTabs } from './sessionTabs'
import { storage, storageKeys } from './storage'

vi.mock('@/shell/launch')

const own = { accessToken: 'own', userId: '7', tokenIssuedAt: 5, status: 'authenticated' } as const
const anonymous = { accessToken: '', userId: '', tokenIssuedAt: 0, status: 'anonymous' } as const

beforeEach(() => {
  vi.mocked(reloadApp).mockClear()
  store.commit('session/SET_SESSION', own)
})

it.each<[string, Partial<SessionRecord>, string]>([
  ['restores the session', { status: 'restoring' }, 'own'],
  ['has renewed the token', { accessToken: 'new', tokenIssuedAt: 6 }, 'new'],
  ['slept and has an older token', { accessToken: 'old', tokenIssuedAt: 4 }, 'own'],
])('a member stays signed in when another tab %s', (_case, change, accessToken) => {
  const isSameSession = noteSession()
  const session = { ...store.state.session, ...change }
  storage.set(storageKeys.persistedStore, { session })
  followOtherTabs()
  expect(store.state.session).toMatchObject({ status: 'authenticated', accessToken })
  expect(storage.get(storageKeys.persistedStore)).toEqual({ session })
  expect(isSameSession()).toBe(true)
  expect(reloadApp).not.toHaveBeenCalled()
})

it.each<[string, Partial<SessionRecord>, Partial<SessionRecord>]>([
  ['has signed out', own, anonymous],
  ['has signed somebody else in', own, { ...own, accessToken: 'other', userId: '8' }],
  ['has signed in', anonymous, { ...own, accessToken: 'other' }],
])('the app is loaded anew when another tab %s', (_case, before, after) => {
  store.commit('session/SET_SESSION', before)
  const isSameSession = noteSession()
  storage.set(storageKeys.persistedStore, { session: after })
  followOtherTabs()
  expect(reloadApp).toHaveBeenCalledOnce()
  expect(isSameSession()).toBe(false)
  expect(storage.get(storageKeys.persistedStore)).toMatchObject({ session: after })
})
