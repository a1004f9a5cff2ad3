import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { chat } from '@/chat'
import { navigation } from '@/services/navigation'
import { notificationCenter } from '@/services/notices/center'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import type { PushMessage, PushService } from '@/shell/host/push'
import { setPhone } from '@/shell/phone'
import { playShortSound } from '@/shell/shortSound'
import { store } from '@/store'
import { clearSystemNotifications } from './localNotifications'
import { pushService } from './service'

vi.mock('@/shell/http')
vi.mock('@/shell/shortSound')
vi.mock('@/chat', () => {
  const state = { currentUser: {} }
  const whenLoaded = async () => void (state.currentUser = { _id: 'me' })
  return { chat: { state, whenLoaded, conversations: { get: vi.fn() } } }
})
vi.mock('@/services/navigation', () => ({
  navigation: { push: vi.fn(async () => {}), switchTab: vi.fn(async () => {}), whenIdle: vi.fn(async () => {}) },
}))

let tell: (message: PushMessage) => void
const phone = {
  clientId: vi.fn(async () => 'phone'),
  listen: (listener) => void (tell = listener),
  show: vi.fn(),
  clear: vi.fn(),
  setChannel: vi.fn(),
  setBadge: vi.fn(),
} satisfies PushService
window.hostServices = { push: phone }

const signIn = (userId = '7') =>
  store.dispatch('session/completeLogin', { userId, accessToken: 'a', status: 'authenticated' })
const opened = () => vi.mocked(navigation.push).mock.calls.map((call) => call.slice(0, 1 + Number(!!call[1])))
const click = (payload: unknown) => tell({ type: 'click', data: { payload } })

const notice = (id: string, params: object = { type: 'dynamic', id }) => ({
  msg_type: 2,
  msg_batch_id: id,
  recipient_user_id: 7,
  title: '小林赞了您的动态',
  params,
})
const chatPush = (fields: object = {}) => ({
  type: 'chat-message',
  data: { _id: 'm', conversation_id: 'single_1', to_uid: 'me', ...fields },
})

beforeEach(async () => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  localStorage.clear()
  await pushService.init()
  pushService.resetRegistration()
  store.commit('app/SET_BOOTSTRAPPED', true)
  store.commit('app/SET_BACKGROUNDED', false)
  await signIn()
})
afterEach(() => vi.useRealTimers())

describe('a tapped push', () => {
  it.each<[string, () => void, string[]]>([
    ['opens its page once its member is back', () => void signIn(), ['/pages/content/detail?id=1']],
    ['is not for another member', () => void signIn('8'), []],
    ['is too old the next day', () => (vi.advanceTimersByTime(24 * 3600_000 + 1), void signIn()), []],
    ['is forgotten by who signs out', () => (pushService.resetRegistration(), void signIn()), []],
    ['outlives a lost session', () => (pushService.resetRegistration({ preserveClick: true }), void signIn()), ['/pages/content/detail?id=1']],
  ])('before the sign-in %s', async (_, next, pages) => {
    await store.dispatch('session/clear')
    await flushPromises()
    click(notice('1'))
    await flushPromises()
    expect(opened()).toEqual([])
    next()
    await vi.advanceTimersByTimeAsync(0)
    expect(opened().flat()).toEqual(pages)
  })

  it('waits for the app to start', async () => {
    store.commit('app/SET_BOOTSTRAPPED', false)
    tell({ type: 'click', data: JSON.stringify(notice('2', { type: 'unknown' })) })
    await flushPromises()
    expect(navigation.switchTab).not.toHaveBeenCalled()
    store.commit('app/SET_BOOTSTRAPPED', true)
    await vi.advanceTimersByTimeAsync(0)
    expect(navigation.switchTab).toHaveBeenCalledWith('/pages/message/index')
  })

  it('of a friend request opens the requests', async () => {
    click({ ...notice('3'), msg_type: 4, from: 9 })
    await flushPromises()
    expect(opened()).toEqual([['/pagesContacts/index/myFriend/newFriend']])
  })

  it('of a chat opens it, once for a double tap', async () => {
    click(chatPush())
    click(chatPush())
    await vi.dynamicImportSettled()
    await flushPromises()
    expect(opened()).toEqual([['/pagesChat/chat/chat', { conversation_id: 'single_1', group_id: undefined }]])
    vi.advanceTimersByTime(5000)
    click(chatPush())
    await flushPromises()
    expect(opened()).toHaveLength(2)
  })

  it('opens nothing above what was tapped after it', async () => {
    vi.mocked(chat.conversations.get).mockImplementationOnce(async () => {
      click(notice('8'))
      return { id: 'group_2' } as never
    })
    click(chatPush({ conversation_id: 'group_2', group_id: '2' }))
    await vi.dynamicImportSettled()
    await flushPromises()
    expect(opened()).toEqual([['/pages/content/detail?id=8']])
  })

  it('can be tapped again at once when it failed', async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    vi.mocked(chat.conversations.get).mockRejectedValueOnce(new Error('m')).mockResolvedValueOnce({ id: 'group_3' } as never)
    for (let tap = 0; tap < 2; tap++) {
      click(chatPush({ _id: 'again', conversation_id: 'group_3', group_id: '3' }))
      await flushPromises()
    }
    expect(opened()).toHaveLength(1)
  })

  it('of a chat opens it, however the phone wraps what was sent', async () => {
    tell({ type: 'click', data: chatPush({ _id: 'bare' }) })
    await flushPromises()
    expect(opened()).toHaveLength(1)
  })

  it.each([
    ['somebody else', { to_uid: 'other' }],
    ['a group that is gone', { _id: 'g', conversation_id: 'group_1', group_id: '1' }],
  ])('of a chat for %s opens nothing', async (_, fields) => {
    vi.mocked(chat.conversations.get).mockResolvedValue({} as never)
    click(chatPush(fields))
    await flushPromises()
    expect(opened()).toEqual([])
  })
})

it('takes in what comes while the app runs, and alerts by a sound or by the phone', async () => {
  const before = notificationCenter.unreadOf(2)
  tell({ type: 'receive', data: { content: notice('4') } })
  expect(playShortSound).toHaveBeenCalledOnce()
  store.commit('app/SET_BACKGROUNDED', true)
  tell({ type: 'receive', data: notice('5', { type: 'content_like', content_id: 1 }) })
  await flushPromises()
  expect(notificationCenter.unreadOf(2)).toBe(before + 2)
  expect(phone.show).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ title: '小林赞了您的动态', channelId: 'DYNAMIC' }),
  )
  click(phone.show.mock.lastCall?.[0 as never]?.['payload'])
  await flushPromises()
  expect(opened()).toEqual([['/pages/content/detail?id=1']])
})

it('tells and clears on a phone that refuses channels and numbers', async () => {
  const refuse = () => {
    throw new Error('m')
  }
  phone.setChannel.mockImplementationOnce(refuse)
  store.commit('app/SET_BACKGROUNDED', true)
  tell({ type: 'receive', data: notice('6', { type: 'content_like', content_id: 1 }) })
  await flushPromises()
  expect(phone.show).toHaveBeenCalledExactlyOnceWith(expect.not.objectContaining({ channelId: 'DYNAMIC' }))
  phone.setBadge.mockImplementationOnce(refuse)
  await clearSystemNotifications()
  expect(phone.clear).toHaveBeenCalledOnce()
})

it('registers each pair of member and phone once', async () => {
  setPhone({ os: 'harmony' })
  const registered = () =>
    vi.mocked(sendRequest).mock.calls.flatMap(([{ url, data }]) => (url.endsWith('/user/edit/push') ? [data] : []))
  await Promise.all([pushService.ensureRegistered(), pushService.ensureRegistered()])
  await pushService.ensureRegistered()
  expect(registered()).toEqual([{ cid: 'phone', system: 'harmony' }])
  await signIn('8')
  await pushService.ensureRegistered()
  expect(registered()).toHaveLength(2)
  phone.clientId.mockResolvedValueOnce('')
  pushService.resetRegistration()
  await pushService.ensureRegistered()
  expect(registered()).toHaveLength(2)
})
