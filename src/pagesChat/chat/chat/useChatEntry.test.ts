import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { enterApp, fakeChat, fakeConversation } from '@/services/im/testing'
import { failure, startServer } from './testing'
import { useChatEntry } from './useChatEntry'

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))

const conversation = fakeConversation('single_im-8')
const find = () => vi.spyOn(fakeChat.conversations, 'get')
const noMessages = async () => {}

beforeEach(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  await startServer()
})

it.each<[string, () => unknown, () => Promise<void>, string]>([
  ['there is no such conversation', () => find().mockResolvedValue({} as never), noMessages, '会话加载失败，请重试'],
  ['its messages cannot be read', () => find().mockResolvedValue(conversation), () => Promise.reject(failure), '会话加载失败，请重试'],
  [
    'somebody else signs in meanwhile',
    () => find().mockImplementation(async () => (await enterApp('9'), conversation)),
    noMessages,
    '登录状态已变化，请返回后重试',
  ],
])('tells when %s, and can try again', async (_, prepare, readMessages, text) => {
  prepare()
  let read = readMessages
  const { entry, load } = useChatEntry('single_im-8', () => read())
  await load()
  expect(entry).toEqual({ room: undefined, conversationLoading: false, conversationLoadError: text })

  find().mockResolvedValue(conversation)
  read = noMessages
  await load()
  expect(entry).toMatchObject({ room: { conversation }, conversationLoading: false, conversationLoadError: '' })
})

it('still offers the goods that the member came to ask about when the chat opens at the second try', async () => {
  const payload = { title: '茶饼' }
  find().mockResolvedValue(fakeConversation('single_im-8', { businessDraft: { type: 'goods', payload } }))
  const read = vi.fn(noMessages).mockRejectedValueOnce(failure)
  const { entry, load } = useChatEntry('single_im-8', read)
  await load()
  await load()
  expect(entry.room?.goodsDraft).toEqual(payload)
})

it('opens by itself once the connection is back that it failed without', async () => {
  find().mockRejectedValueOnce(failure).mockResolvedValue(conversation)
  fakeChat.state.isConnected = false
  const { entry, load } = useChatEntry('single_im-8', noMessages)
  await load()
  expect(entry.conversationLoadError).toBe('会话加载失败，请重试')
  fakeChat.state.isConnected = true
  await vi.waitFor(() => expect(entry).toMatchObject({ room: { conversation }, conversationLoadError: '' }))
})

it('gives up after 20 seconds, and takes no notice of what comes later', async () => {
  let answer = (_: typeof conversation) => {}
  find().mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { entry, load } = useChatEntry('single_im-8', noMessages)
  vi.useFakeTimers()
  const loaded = load()
  await vi.advanceTimersByTimeAsync(20_000)
  await loaded
  vi.useRealTimers()
  answer(conversation)
  await Promise.resolve()
  expect(entry).toMatchObject({ room: undefined, conversationLoadError: '聊天加载超时，请重试' })
})

it.each<[string, () => Promise<void>, number]>([
  ['cannot be read', () => Promise.reject(failure), 0],
  ['do not come', () => new Promise(() => {}), 20_000],
])('shows the messages that the phone has while newer ones %s, which follow with the connection', async (_, fail, time) => {
  const known = fakeConversation('single_im-8')
  known.msg.add({ _id: 'm1', type: 'text', body: '在吗？' } as never)
  find().mockResolvedValue(known)
  fakeChat.state.isConnected = false
  const read = vi.fn(noMessages).mockImplementationOnce(fail)
  const { entry, load } = useChatEntry('single_im-8', read)
  vi.useFakeTimers()
  const loaded = load()
  await vi.advanceTimersByTimeAsync(time)
  vi.useRealTimers()
  await loaded
  expect(entry).toMatchObject({ room: { conversation: known }, conversationLoading: false, conversationLoadError: '' })

  const { room } = entry
  fakeChat.state.isConnected = true
  await vi.waitFor(() => expect(read).toHaveBeenCalledTimes(2))
  expect(entry.room).toBe(room)
})

it('leaves the goods to be asked about for the next opening when the member goes back at once', async () => {
  const asked = fakeConversation('single_im-8', { businessDraft: { type: 'goods', payload: { title: '茶饼' } } })
  find().mockResolvedValue(asked)
  const page = effectScope()
  const { load } = page.run(() => useChatEntry('single_im-8', noMessages))!
  const loaded = load()
  page.stop()
  await loaded
  expect(asked.businessDraft).toBeDefined()
})
