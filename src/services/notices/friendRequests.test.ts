/*
 * Runs the count of waiting friend requests against a mocked friendRequests call, with the real
 * module state and localStorage beneath it. serve decides what later calls answer,
 * refreshFriendRequests reads it page by page, and the tests look at the returned number and at
 * friendRequestState. That state outlives a test, so beforeEach clears it before a member is
 * signed in.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { relationshipApi } from '@/services/friends/api'
import type { FriendRecord } from '@/services/friends/records'
import { storage } from '@/services/storage'
import { store } from '@/store'
import {
  friendRequestState,
  markFriendRequestsViewed,
  onFriendRequestHandled,
  refreshFriendRequests,
  resetFriendRequests,
} from './friendRequests'

vi.mock('@/services/friends/api', () => ({ relationshipApi: { friendRequests: vi.fn() } }))

/**
 * The zero before the day is fixed text, so day has to stay a single digit.
 */
const time = (day: number) => `2026-03-0${day} 10:00:00`
const request = (request_id: number, fields: FriendRecord = {}): FriendRecord => ({
  request_id,
  status: 0,
  created_at: time(1),
  user: { name: '小林' },
  ...fields,
})

/**
 * Cuts pages from the list as page and limit ask, counting pages from 1. The slice is taken when
 * the call is made, so a count already under way keeps the rows it was given.
 */
function serve(requests: FriendRecord[]): void {
  vi.mocked(relationshipApi.friendRequests).mockImplementation(async ({ page, limit }) => {
    const start = (Number(page) - 1) * Number(limit)
    const data = { data: requests.slice(start, start + Number(limit)), total: requests.length }
    return { data } as never
  })
}

beforeEach(() => {
  vi.mocked(relationshipApi.friendRequests).mockReset()
  localStorage.clear()
  resetFriendRequests()
  // Without a member, refreshFriendRequests answers 0 and asks for nothing. The id 7 also ends the
  // storage key used further down.
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
})

it('counts those that wait on every page, and tells of the newest', async () => {
  // With the two below this makes 250 rows, hence 3 pages of 100. Request 301 has the latest time
  // but status 1, so it is filtered out: 249 remain and request 300 is the newest.
  const many = Array.from({ length: 248 }, (_, index) => request(index))
  const latest = request(300, { created_at: time(3), desc: ' 您好，\n\n 我是小林 ' })
  serve([...many, latest, request(301, { status: 1, created_at: time(4) })])
  expect(await refreshFriendRequests()).toBe(249)
  expect(relationshipApi.friendRequests).toHaveBeenCalledTimes(3)
  expect(friendRequestState).toMatchObject({
    count: 249,
    unreadCount: 249,
    latest: { preview: '小林：您好， 我是小林', createdAt: time(3) },
  })
})

it('knows which ones the member has seen, also after a restart', async () => {
  serve([request(1)])
  await refreshFriendRequests()
  markFriendRequestsViewed()
  // Empties what is remembered in memory, so only the stored keys can tell that request 1 was
  // seen.
  resetFriendRequests()
  // One that is asked again is new again.
  serve([request(1), request(2), request(1, { created_at: time(2) })])
  await refreshFriendRequests()
  // Only the first row matches the stored key. The last repeats its id with another created_at,
  // which makes another key, and having no desc it gets the standard sentence.
  expect(friendRequestState).toMatchObject({ count: 3, unreadCount: 2, latest: { preview: '小林请求添加您为好友' } })
})

it('remembers what the member has seen though the phone has no room for it', async () => {
  serve([request(1)])
  await refreshFriendRequests()
  const write = vi.spyOn(storage, 'set').mockImplementation(() => {
    throw new Error('full')
  })
  markFriendRequestsViewed()
  await refreshFriendRequests()
  write.mockRestore()
  expect(friendRequestState).toMatchObject({ count: 1, unreadCount: 0 })
})

it('still knows what an earlier version has stored', async () => {
  // Without a request_id the second key of keysOf falls back to accid, and that one matches the
  // stored key.
  const key = JSON.stringify(['chat account', time(1), ''])
  localStorage.setItem('kv:relationship:friend-requests-viewed:7', JSON.stringify([key]))
  serve([{ ...request(1), request_id: null, accid: 'chat account' }])
  await refreshFriendRequests()
  expect(friendRequestState).toMatchObject({ count: 1, unreadCount: 0 })
})

it('counts anew when one was answered, and keeps the newest count', async () => {
  serve([request(1), request(2)])
  await refreshFriendRequests()
  // Left unawaited on purpose: this count holds two rows while the forced one overtakes it.
  const older = refreshFriendRequests()
  serve([request(2)])
  onFriendRequestHandled()
  // Read before an answer can arrive: 2 - 1, subtracted at once.
  expect(friendRequestState.count).toBe(1)
  await older
  await refreshFriendRequests()
  expect(friendRequestState).toMatchObject({ count: 1, unreadCount: 1 })
})
