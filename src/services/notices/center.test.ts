/*
 * Runs the real notice center and its book against a mocked server, fake sockets and a fake clock.
 * Notices enter by direct calls, by the unread list or through a socket's events, and the tests
 * then look at what is kept, what alerts the member and what the server is told. The center, its
 * connection and the listeners are shared by all tests, so storage, session and sockets are reset
 * around each one.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { serverWith, type Answers } from '@/services/request/testing'
import { storage } from '@/services/storage'
import { on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import type { Socket, SocketEvents } from '@/shell/socket'
import { store } from '@/store'
import { followStoredNotices } from './book'
import { notificationCenter } from './center'
import type { PushRecord } from './pushRecords'
import { reminderStorageKey } from './reminders'

/**
 * Carries the handlers that the app passed in, so that a test can play the server by calling them.
 */
type FakeSocket = Socket & SocketEvents & { address: string }
/**
 * Vitest lifts vi.mock above the imports, so the list that its factory uses has to be lifted too.
 */
const sockets = vi.hoisted((): FakeSocket[] => [])
vi.mock('@/shell/http')
vi.mock('@/shell/socket', () => ({
  openSocket(address: string, events: SocketEvents) {
    const socket = { address, ...events, send: vi.fn(), close: vi.fn() }
    sockets.push(socket)
    return socket
  },
}))

const { start, suspend, stop, ingest, sync, noticesOf, unreadOf, markAllRead } = notificationCenter
const notice = (id: string, fields: PushRecord = {}) => ({ msg_type: 1, msg_batch_id: id, title: id, ...fields })
/**
 * All come from applicant 9 and thus concern one matter. The minute must be a single digit.
 */
const request = (id: string, minute: number, fields: PushRecord = {}) =>
  notice(id, { msg_type: 4, from: 9, created_at: `2026-03-01 10:0${minute}:00`, ...fields })
const ids = (type: number) => noticesOf(type).map(({ msg_batch_id }) => msg_batch_id)

/**
 * The space in the token shows whether the socket's address escapes it.
 */
function signIn(userId = '7', accessToken = 'a b'): void {
  store.commit('session/SET_SESSION', { userId, accessToken, status: 'authenticated' })
}

function answer(answers: Answers): void {
  // The reset also forgets earlier calls, which the tests search and count.
  vi.mocked(sendRequest).mockReset().mockImplementation(serverWith(answers))
}

/** Signed out in between, the app knows what the phone has stored, and no more. */
function restart(): void {
  // The read in between makes the computed book notice that nobody is signed in. Without it, the
  // book could find member 7 before and after, and keep its notices in memory instead of reading
  // the storage.
  store.commit('session/CLEAR_SESSION')
  noticesOf(0)
  signIn()
}

const alerts: string[] = []
on('notification-received', ({ title }) => void alerts.push(title))
followStoredNotices()

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  sockets.length = 0
  alerts.length = 0
  answer({})
  restart()
})
// The connection outlives a test, so it is stopped here, while the fake clock still runs.
afterEach(() => {
  stop()
  vi.useRealTimers()
})

describe('the notices of a member', () => {
  it('hold each one once, however often and on whichever way it comes', () => {
    ingest([notice('a')])
    markAllRead(1)
    ingest([notice('a')])
    ingest([notice('a')], 'sync')
    ingest([notice('a')], 'click')
    expect([ids(1), unreadOf(1), alerts]).toEqual([['a'], 0, ['a']])
  })

  it('merge the requests of one applicant into the latest', () => {
    ingest([request('a', 1), request('b', 2)])
    markAllRead(4)
    // 'c' is new and makes the merged request unread again. Then 'd' is older than 'c', and 'a' is
    // already among its events, so neither changes anything.
    ingest([request('c', 3)])
    ingest([request('d', 0), request('a', 1)])
    expect(noticesOf(4)).toEqual([
      expect.objectContaining({ msg_batch_id: 'c', isRead: false, event_ids: ['a', 'b', 'c'] }),
    ])
  })

  it('read the certification anew when one tells of it', async () => {
    answer({ '/user/prove/detail': () => ({ data: { status: 2 } }) })
    ingest([notice('a', { params: { type: 'authInfo' } })])
    await flushPromises()
    expect(store.getters['certification/approved']).toBe(true)
  })

  it('stay on the phone, for their member only', () => {
    // 'b' names another recipient and is refused on entry. It is not kept for member 8 either,
    // whose notices have a storage key of their own.
    ingest([notice('a'), notice('b', { recipient_user_id: 8, params: {} })])
    restart()
    expect(ids(1)).toEqual(['a'])
    signIn('8')
    expect(ids(1)).toEqual([])
  })

  it('are joined by those that another tab of the browser has taken in', () => {
    ingest([notice('a')])
    const key = 'notification:notices:7'
    storage.set(key, { notices: { 1: [notice('b'), notice('a', { isRead: true })] } })
    // Browsers send this event only to the other tabs, so the test has to send it itself. The book
    // is then read anew from storage, where 'a' is already read and only 'b' counts.
    window.dispatchEvent(new StorageEvent('storage', { key: `kv:${key}` }))
    expect([ids(1), unreadOf(1)]).toEqual([['b', 'a'], 1])
    ingest([notice('c')])
    restart()
    expect(ids(1)).toEqual(['c', 'b', 'a'])
  })

  it('are the newest 500 of each type, whatever their order', () => {
    // The times rise with the index, so the newest 500 are 501 down to 2, while 0 and 1 are
    // dropped. The limit holds for each type, which is why 'other' stays.
    const many = Array.from({ length: 502 }, (_, index) => notice(String(index), { created_at: 1e12 + index }))
    ingest([...many].reverse())
    ingest([notice('other', { msg_type: 2 })])
    restart()
    expect([ids(1).length, ids(1)[0], ids(1).at(-1), ids(2)]).toEqual([500, '501', '2', ['other']])
  })

  it('alert of what others do only while the member wants that', () => {
    storage.set(reminderStorageKey('7'), false)
    // A notice that raises no alert still counts as unread, as the last check shows for the like.
    ingest([notice('like', { msg_type: 2, params: { type: 'content_like' } }), notice('system')])
    ingest([request('wants to be friends', 1)])
    ingest([notice('read', { isRead: 1 })])
    ingest([notice('pulled')], 'sync')
    expect(alerts).toEqual(['system'])
    expect(unreadOf(2)).toBe(1)
  })
})

describe('the unread list', () => {
  const isAcknowledged = () =>
    vi.mocked(sendRequest).mock.calls.some(([{ url, data }]) => {
      return url.endsWith('/msg/read') && (data as PushRecord).request_at === 5
    })

  // The list is acknowledged only if every notice in it was accepted and stored. The summary is no
  // notice and is left out of that comparison; the second list has two notices but only one is
  // accepted; with nothing accepted, nothing is stored.
  it.each<[string, boolean, PushRecord[]]>([
    ['notices', true, [notice('a'), { type: 'system', un_read_num: 1, content: 'summary' }]],
    ['a notice for somebody else', false, [notice('a'), notice('b', { params: {}, recipient_user_id: 8 })]],
    ['nothing', false, []],
  ])('with %s is acknowledged: %s', async (_, expected, data) => {
    answer({ '/msg/unread/list': () => ({ data: { data, request_at: 5 } }) })
    await sync()
    expect(isAcknowledged()).toBe(expected)
  })

  it('keeps its order where notices are of the same second', async () => {
    const created_at = '2026-03-01 10:00:00'
    // The list is taken in from its end and each notice is put in front, so 'newer' lands first.
    // Sorting by equal times leaves that order alone.
    answer({ '/msg/unread/list': () => ({ data: [notice('newer', { created_at }), notice('older', { created_at })] }) })
    await sync()
    expect(ids(1)).toEqual(['newer', 'older'])
  })

  it('comes again while the phone has no room for it', async () => {
    answer({ '/msg/unread/list': () => ({ data: { data: [notice('a')], request_at: 5 } }) })
    const write = vi.spyOn(storage, 'set').mockImplementation(() => {
      throw new Error('full')
    })
    await sync()
    expect([ids(1), isAcknowledged()]).toEqual([['a'], false])
    write.mockRestore()
    // 'a' is already known from memory, but still counts as accepted, so this time it is stored
    // and acknowledged.
    await sync()
    expect([ids(1), isAcknowledged()]).toEqual([['a'], true])
  })

  it('of a member who has left meanwhile is dropped', async () => {
    answer({
      async '/msg/unread/list'() {
        // The member changes while the request is under way, so the answer belongs to an ended
        // session and must not reach member 8.
        await store.dispatch('session/clear')
        signIn('8')
        return { data: [notice('a')] }
      },
    })
    expect(await sync()).toBeNull()
    expect(ids(1)).toEqual([])
  })
})

describe('the live connection', () => {
  const newest = () => sockets.at(-1)!
  const pulls = () => vi.mocked(sendRequest).mock.calls.filter(([{ url }]) => url.endsWith('/msg/unread/list')).length

  it('stands once for each token, and only while the app is in front', () => {
    start()
    start()
    signIn('7', 'new')
    start()
    expect(sockets.map(({ address }) => address)).toEqual(['/ws?token=a%20b', '/ws?token=new'])
    expect(sockets[0]!.close).toHaveBeenCalled()
    suspend()
    store.commit('app/SET_BACKGROUNDED', true)
    start()
    // The flag is taken back before the check, because the store is shared with the tests that
    // follow.
    store.commit('app/SET_BACKGROUNDED', false)
    expect(sockets).toHaveLength(2)
  })

  it('brings notices, alone or as a list, and ignores the rest', () => {
    start()
    const messages = ['Opened', '', '{"uuid":"u"}', '[]', 'null', JSON.stringify(notice('a')), JSON.stringify([notice('b')])]
    messages.forEach((text) => newest().onMessage(text))
    expect(ids(1)).toEqual(['b', 'a'])
  })

  it('is given up when the server no longer answers, and comes back', () => {
    start()
    newest().onOpen!()
    vi.advanceTimersByTime(2000)
    newest().onMessage('[]')
    newest().onMessage('{"uuid":"u"}')
    vi.advanceTimersByTime(2000)
    expect(newest().send).toHaveBeenLastCalledWith('{"message":"message","uuid":"u"}')
    // A message with a uuid does not put off the deadline: the socket is closed 4000 ms after the
    // heartbeat was sent, and a new one follows 2000 ms later.
    newest().onMessage('{"uuid":"is no answer"}')
    vi.advanceTimersByTime(3999)
    expect(newest().close).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    expect(newest().close).toHaveBeenCalledWith('heartbeat timeout')
    vi.advanceTimersByTime(2000)
    expect(sockets).toHaveLength(2)
  })

  it('is tried ten times, then again with the network, and fetches what was missed', async () => {
    start()
    newest().onOpen!()
    for (let times = 0; times < 20; times++) {
      const socket = newest()
      vi.advanceTimersByTime(2000)
      // No new socket after the wait means that the attempts are used up. The first round is
      // exempt, since its socket has not been closed yet. One socket and ten further attempts make
      // the 11 below.
      if (socket === newest() && times > 0) break
      newest().onClose()
    }
    vi.advanceTimersByTime(60_000)
    expect(sockets).toHaveLength(11)
    start()
    expect(sockets).toHaveLength(12)
    // The first socket has already fetched the list when it opened, so only the difference counts.
    const before = pulls()
    newest().onOpen!()
    await flushPromises()
    expect(pulls()).toBe(before + 1)
  })
})
