import { beforeEach, expect, it, vi } from 'vitest'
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

it('shows the messages that the phone has, though newer ones cannot be read', async () => {
  const known = fakeConversation('single_im-8')
  known.msg.add({ type: 'text', body: '在吗？' } as never)
  find().mockResolvedValue(known)
  const { entry, load } = useChatEntry('single_im-8', () => Promise.reject(failure))
  await load()
  expect(entry).toMatchObject({ room: { conversation: known }, conversationLoadError: '' })
})
