import { expect, it, vi } from 'vitest'
import { storage } from '@/services/storage'
// Each test opens a store of its own; the first load, which takes longest, happens here.
import '@/store'

const key = 'tv:store:v1'
const anonymous = {
  status: 'anonymous',
  accessToken: '',
  tokenType: 'Bearer',
  expiresAt: 0,
  expireIn: 0,
  tokenIssuedAt: 0,
  userId: '',
  loginProvider: '',
}

type Store = typeof import('@/store').store

/** The store of an app that finds this on the phone. */
async function openStore(stored?: object) {
  localStorage.clear()
  if (stored) storage.set(key, stored)
  vi.resetModules()
  return (await import('@/store')).store
}

it('begins with the session that the phone kept', async () => {
  const session = { status: 'authenticated', accessToken: 'a', userId: '7' }
  const store = await openStore({ session, app: { bootstrapped: true } })
  expect(store.state.session).toEqual({ ...anonymous, ...session })
  expect(store.getters['session/authenticated']).toBe(true)
  expect(store.state.app.bootstrapped).toBe(false)
})

it.each([[undefined], [{}], [{ session: null }]])('begins without one after %j', async (stored) => {
  const store = await openStore(stored)
  expect(store.state.session).toEqual(anonymous)
})

it('keeps the session, and only that, when it changes', async () => {
  const store = await openStore()
  store.commit('session/SET_ACCESS_TOKEN', { accessToken: 'a', tokenIssuedAt: 1 })
  const session = { ...anonymous, accessToken: 'a', tokenIssuedAt: 1 }
  expect(storage.get(key)).toEqual({ session })
})

it('leaves the session of another tab alone while its own stays the same', async () => {
  const store = await openStore()
  const session = { ...anonymous, accessToken: 'of another tab' }
  storage.set(key, { session })
  store.commit('cacheComment/setDraft', { key: '1_', content: 'x' })
  store.commit('session/SET_STATUS', 'restoring')
  expect(storage.get(key)).toEqual({ session })
})

it.each([
  ['renewed', 'authenticated', (store: Store) => store.dispatch('session/refresh', { accessToken: 'new' })],
  ['confirmed', 'restoring', (store: Store) => store.commit('session/SET_STATUS', 'authenticated')],
])('begins as a member again after a session was %s as the app started', async (_how, status, settle) => {
  const store = await openStore({ session: { status, accessToken: 'a' } })
  await store.dispatch('session/beginRestore')
  await settle(store)
  expect(storage.get(key)).toEqual({ session: { ...store.state.session, status: 'authenticated' } })
})

it('goes on where the phone has no room', async () => {
  const store = await openStore()
  const write = vi.fn(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: write })
  store.commit('session/SET_SESSION', { accessToken: 'a', status: 'authenticated' })
  expect(write).toHaveBeenCalledOnce()
  expect(store.getters['session/authenticated']).toBe(true)
})

it.each([
  ['restoring', 'a', '', false, 'Bearer a'],
  ['authenticated', 'a', 'Token', true, 'Token a'],
  ['authenticated', '', 'Bearer', false, ''],
] as const)('%s with the token "%s"', async (status, accessToken, tokenType, signedIn, authorization) => {
  const store = await openStore()
  store.commit('session/SET_SESSION', { status, accessToken, tokenType })
  expect(store.getters['session/authenticated']).toBe(signedIn)
  expect(store.getters['session/authorization']).toBe(authorization)
})
