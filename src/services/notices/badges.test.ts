/*
 * Checks that the badge of the message tab, the badge of the app's icon and the counts behind them
 * follow one shared state: chats, stored notices and friend requests. A single watcher, started
 * once, serves all tests, so each begins with emptied storage, reset requests and a new session.
 * Requests go to a mocked server.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { setAppBadge } from '@/shell/appBadge'
import { sendRequest } from '@/shell/http'
import { tabBadges } from '@/shell/pages/tabBar'
import { store } from '@/store'
import { followUnread, messageBadgeCounts, refreshMessageBadges, setImUnread, systemMessageRows } from './badges'
import { notificationCenter } from './center'
import { friendRequestState, resetFriendRequests } from './friendRequests'

vi.mock('@/shell/http')
vi.mock('@/shell/appBadge')

const notice = (id: number, msg_type = 1) => ({ msg_type, msg_batch_id: id, from: id, title: 'a' })

async function badge(): Promise<string | undefined> {
  // The watcher runs in Vue's next flush and not at the change itself: read at once, the badge
  // would still be the old one.
  await nextTick()
  return tabBadges.get(3)
}

followUnread()
beforeEach(() => {
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  localStorage.clear()
  resetFriendRequests()
  store.commit('session/CLEAR_SESSION')
  store.commit('session/SET_SESSION', { userId: '7', accessToken: 'a', status: 'authenticated' })
})

it('follows chats, notices and requests as they come and are read', async () => {
  setImUnread({ im: 2 })
  expect(await badge()).toBe('2')
  notificationCenter.ingest([notice(1), notice(2, 7)])
  expect(await badge()).toBe('4')
  notificationCenter.markAllRead(1)
  expect(await badge()).toBe('3')
  Object.assign(friendRequestState, { loaded: true, unreadCount: 5 })
  expect(await badge()).toBe('8')
  expect(setAppBadge).toHaveBeenLastCalledWith(8)
  setImUnread({ im: 94 })
  // 94 chats, 1 branch notice and 5 requests make 100, and above 99 the number is no longer
  // spelled out.
  expect(await badge()).toBe('99+')
  store.commit('session/CLEAR_SESSION')
  expect([await badge(), messageBadgeCounts.value]).toEqual([undefined, { im: 0, system: 0 }])
})

it('counts notices of requests until the requests themselves are counted', () => {
  // The two come from different applicants, so they are not merged into one.
  notificationCenter.ingest([notice(1, 4), notice(2, 4)])
  expect(messageBadgeCounts.value.system).toBe(2)
  friendRequestState.viewed = true
  expect(messageBadgeCounts.value.system).toBe(0)
})

it('takes the rows of the newest list, and keeps them when there is none', async () => {
  const data = { data: [{ type: 'branch', un_read_num: 0, content: '活动' }] }
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/msg/unread/list': () => ({ data }) }))
  await refreshMessageBadges({ im: 1 })
  // A failed list must leave the rows as they were, while the chat count is set before anything is
  // asked.
  vi.mocked(sendRequest).mockRejectedValue(new Error('offline'))
  vi.useFakeTimers()
  const refresh = refreshMessageBadges({ im: 2 })
  await vi.runAllTimersAsync()
  await refresh
  vi.useRealTimers()
  expect(systemMessageRows.value).toMatchObject([{ type: 'branch', preview: '活动' }])
  expect(messageBadgeCounts.value.im).toBe(2)
})
