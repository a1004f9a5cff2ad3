import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive, ref } from 'vue'
import { chat, type ImConversation } from '@/chat'
import { store } from '@/store'
import type { MessageFilter } from './filters'
import { useConversations } from './useConversations'

const world = vi.hoisted(() => ({
  loaded: [] as Partial<ImConversation>[],
  hasMore: false,
  fail: {} as Record<string, boolean>,
  error: null as unknown,
}))

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/chat', async () => {
  const { reactive } = await import('vue')
  return { chat: { conversations: world, state: reactive({ isConnected: true }) } }
})
vi.mock('@/services/im', () => {
  const step = (name: string) => async () => {
    if (world.fail[name]) throw new Error(name)
  }
  return {
    imService: {
      ready: true,
      state: world,
      login: step('login'),
      loadConversations: step('load'),
      refreshConversationUnread: step('refresh'),
      loadUnreadConversations: step('unread'),
      hasUnloadedUnreadConversations: () => false,
    },
  }
})

const chats = [
  { id: 'a', title: '茶叶陈总', user_info: { nickname: '陈晓' }, note: '见面聊', unread_count: 2 },
  { id: 'b', title: '项目群', group: { name: 'Alpha' }, note: '', unread_count: 0 },
  { id: 'c', title: '已隐藏', note: '', unread_count: 1, hidden: true },
  { id: 'd', title: '已退出', note: '', unread_count: 1, leave: true },
  { id: 'e', title: '没聊过', note: '', unread_count: 0, is_temp: true },
] as Partial<ImConversation>[]

const filter = ref<MessageFilter>('all')
const keyword = ref('')
let hasNotices = false
const begin = () => useConversations({ filter, keyword, hasNotices: () => hasNotices })

beforeEach(async () => {
  Object.assign(world, reactive({ loaded: chats, hasMore: false, fail: {}, error: null }))
  ;[filter.value, keyword.value, hasNotices] = ['all', '', false]
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
})

it.each<[MessageFilter, string, string[]]>([
  ['all', '', ['a', 'b']],
  ['friend', '', ['a', 'b']],
  ['system', '', []],
  ['unread', '', ['a']],
  ['all', ' ALPHA ', ['b']],
  ['all', '见面', ['a']],
  ['all', '茶叶', ['a']],
  ['all', '陈晓', ['a']],
])('shows under "%s" and the words "%s" the chats %j', (wanted, words, ids) => {
  ;[filter.value, keyword.value] = [wanted, words]
  expect(begin().conversations.value.map(({ id }) => id)).toEqual(ids)
})

it.each<[string, MessageFilter, string, object]>([
  ['nothing is there', 'all', '', {}],
  ['nobody is there', 'friend', '', { text: '暂无好友会话' }],
  ['everything is read', 'unread', '', { text: '暂无未读消息' }],
  ['the counts are lost', 'unread', 'refresh', { text: '未读会话加载失败', action: 'retry' }],
  ['the chats are lost', 'all', 'load', { text: '会话加载失败', action: 'retry' }],
  ['the counts are lost', 'all', 'refresh', {}],
])('says when %s under "%s"', async (_, wanted, failing, status) => {
  Object.assign(world, { loaded: [], fail: { [failing]: true } })
  filter.value = wanted
  const list = begin()
  const loading = list.loadImConversations(false, true)
  if (wanted !== 'system') expect(list.status.value).toEqual({ text: '正在加载会话...' })
  await loading
  expect(list.status.value).toEqual(status)
})

it('offers to connect again while it has nothing to show', () => {
  world.error = new Error('IM 登录失败')
  const { status } = begin()
  expect(status.value).toEqual({})
  world.loaded = []
  expect(begin().status.value).toEqual({ text: 'IM 登录失败', action: 'reconnect' })
})

it('loads what it could not, once the connection is back', async () => {
  Object.assign(world, { loaded: [], fail: { login: true } })
  Object.assign(chat.state, { isConnected: false })
  const list = begin()
  await list.loadImConversations()
  expect(list.status.value).toMatchObject({ action: 'retry' })
  world.fail = {}
  Object.assign(chat.state, { isConnected: true })
  await flushPromises()
  expect(list.status.value).toEqual({})
})

it('is not held up by what was read for a member who has left', async () => {
  const list = begin()
  void list.loadImConversations()
  await store.dispatch('session/clear')
  await store.dispatch('session/completeLogin', { accessToken: 'other', userId: '8' })
  Object.assign(world, { loaded: [], fail: { load: true } })
  await list.loadImConversations()
  await flushPromises()
  expect(list.status.value).toMatchObject({ action: 'retry' })
})
