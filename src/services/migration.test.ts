import { beforeEach, expect, it, vi } from 'vitest'
import { storedKeys } from '@/shell/storage'
import { migrateStorageV1 } from './migration'
import { storage, storageKeys } from './storage'

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(Date, 'now').mockReturnValue(1_700_000_000_000)
})

function store(values: Record<string, unknown>): void {
  for (const [key, value] of Object.entries(values)) storage.set(key, value)
}

it('notes on a new phone that nothing was there', () => {
  migrateStorageV1()
  expect(storedKeys()).toEqual([storageKeys.migration])
  expect(storage.get(storageKeys.migration)).toEqual({
    version: 1,
    migratedAt: 1_700_000_000_000,
    preservedSession: false,
    preservedInviteUserId: false,
    preservedTouristId: false,
  })
})

it('carries an old session over and deletes what nobody reads any more', () => {
  store({
    token: 'secret',
    tokenType: '',
    tokenTime: '1700000360000',
    userId: 12,
    tourist_id: 'guest',
    chatList: [1],
    userInfo: { id: 12 },
    loginMobile: '13800000000',
    [storageKeys.persistedStore]: { session: { status: 'anonymous' }, other: 1 },
  })
  migrateStorageV1()
  expect(storage.get(storageKeys.persistedStore)).toEqual({
    session: {
      accessToken: 'secret',
      tokenType: 'Bearer',
      expiresAt: 1_700_000_360_000,
      userId: '12',
      status: 'restoring',
    },
    other: 1,
  })
  expect(storage.get(storageKeys.migration)).toMatchObject({
    preservedSession: true,
    preservedInviteUserId: false,
    preservedTouristId: true,
  })
  expect(['chatList', 'userInfo'].filter(storage.has)).toEqual([])
  expect(['token', 'userId', 'tourist_id', 'loginMobile'].filter(storage.has)).toHaveLength(4)
})

it.each([
  ['2023-11-14 22:13:20', Date.parse('2023-11-14T22:13:20+08:00')],
  ['soon', 0],
  ['', 0],
])('reads the old expiry %j', (tokenTime, expiresAt) => {
  store({ token: 'secret', tokenTime })
  migrateStorageV1()
  expect(storage.get(storageKeys.persistedStore)).toMatchObject({ session: { expiresAt } })
})

it('runs once', () => {
  migrateStorageV1()
  store({ token: 'later', chatList: [1] })
  migrateStorageV1()
  expect(storage.has('chatList')).toBe(true)
  expect(storage.has(storageKeys.persistedStore)).toBe(false)
})

it('is tried again after a refused write, and stops no launch', () => {
  store({ token: 'secret' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.stubGlobal('localStorage', {
    getItem: localStorage.getItem.bind(localStorage),
    setItem() {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })
  migrateStorageV1()
  vi.unstubAllGlobals()
  expect(storage.has(storageKeys.migration)).toBe(false)
  migrateStorageV1()
  expect(storage.get(storageKeys.migration)).toMatchObject({ preservedSession: true })
})
