import { beforeEach, describe, expect, it, vi } from 'vitest'
import { messageStates, type ImMessage } from '@/chat'
import { serverWith, type Answers } from '@/services/request/testing'
import { storage } from '@/services/storage'
import { sendRequest } from '@/shell/http'
import { store } from '@/store'
import { imService } from '.'
import { parseAllowance, type ChatAllowance } from './allowance'
import { chatDeadline } from './deadline'
import { sendWithQuota } from './sendWithQuota'
import { enterApp, fakeChat, fakeConversation, imIdOf } from './testing'

vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('./testing')).fakeChat,
}))

const { sendMessage, retryMessage } = imService
const read = '/im/chat/num'
const record = '/im/record/chat/num'
const confirm = '/user/block/chat/confirm'
const unreachable = { code: 500, message: 'm' }

/** What the server and the cloud were asked, in order. */
let calls: string[]
let sent: ImMessage[]

/** The server's answers one after another, the last one again and again. */
function serve(answers: Record<string, unknown[]>): void {
  const next = (path: string) => {
    const left = answers[path] ?? [{ data: { canSendNum: -1 } }]
    return left.length > 1 ? left.shift() : left[0]
  }
  const paths = [read, record, confirm]
  const served: Answers = Object.fromEntries(
    paths.map((path) => [path, async () => (calls.push(path), await next(path))]),
  )
  vi.mocked(sendRequest).mockImplementation(serverWith(served))
}

const allowance = (canSendNum: unknown, chatStatus?: string) => ({ data: { canSendNum, chatStatus } })

const talk = () => fakeConversation('single_im-8', { friend_uid: imIdOf('8') })

beforeEach(async () => {
  calls = []
  sent = []
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(fakeChat.messages, 'send').mockImplementation(async (message) => {
    calls.push(`send ${message.body}`)
    sent.push(message)
    return { _id: `id of ${message.body}`, create_time: 1 }
  })
  serve({})
  await imService.logout()
  await enterApp('7')
  await imService.login()
})

describe('an allowance', () => {
  it.each([
    [{ canSendNum: '3', chatStatus: null }, { canSendNum: 3, chatStatus: '' }],
    [{ data: { canSendNum: -1, chatStatus: 'true' } }, { canSendNum: -1, chatStatus: 'true' }],
    [{ canSendNum: 0 }, { canSendNum: 0, chatStatus: '' }],
  ])('is read from %j', (data, expected) => {
    expect(parseAllowance({ data })).toEqual(expected)
  })

  it.each(['2.5', ' ', '', -2, null, true, undefined])('is refused with the number %j', (canSendNum) => {
    expect(() => parseAllowance({ data: { canSendNum } })).toThrow('聊天额度校验失败，请重试')
  })
})

it('sends the messages of a chat one after another, each with the count that the last one has left', async () => {
  const conversation = talk()
  await Promise.all(['a', 'b'].map((body) => sendMessage(conversation, { body: ` ${body} ` })))
  const each = (body: string) => [read, `send ${body}`, record]
  expect(calls).toEqual([...each('a'), ...each('b')])
  expect(conversation.msg.loaded).toMatchObject([
    { body: 'a', _id: 'id of a', state: messageStates.sent, from_uid: 'im-7', to_uid: 'im-8' },
    { body: 'b', _id: 'id of b', state: messageStates.sent },
  ])
})

it.each([
  ['', { recev_user_id: '8' }],
  ['goods_consult', { recev_user_id: '8', scene: 'goods_consult' }],
])('asks and counts by the rules of the scene "%s"', async (scene, receiver) => {
  storage.set('im:chat-scene:7:single_im-8', scene)
  vi.mocked(sendRequest).mockClear()
  await sendMessage(talk(), { body: 'a' })
  expect(vi.mocked(sendRequest).mock.calls.map(([{ data }]) => data)).toEqual([receiver, receiver])
})

it.each([
  [{ group_id: 'g' }, 'text'],
  [{}, 'chat-confirm'],
])('counts nothing in %j of type %s', async (change, type) => {
  const message = await sendMessage({ ...talk(), ...change }, { type, body: 'a' })
  expect([calls, message.state]).toEqual([['send a'], messageStates.sent])
})

it.each([
  [allowance(5, 'blocked'), '该用户已将你屏蔽'],
  [allowance(0, 'waiting_confirmation'), '聊天次数已用完'],
  [allowance('many'), '聊天额度校验失败，请重试'],
  [unreachable, 'm'],
])('lets nothing into the list after %j', async (answer, text) => {
  serve({ [read]: [answer] })
  const conversation = talk()
  await expect(sendMessage(conversation, { body: 'a' })).rejects.toThrow(text)
  expect([conversation.msg.loaded, sent]).toEqual([[], []])
})

it('lets teenagers send to friends and groups, but to no stranger', async () => {
  storage.set('teenMode', true)
  await expect(sendMessage(talk(), { body: 'a' })).rejects.toThrow('青少年模式开启，禁止与非好友发送消息')
  fakeChat.friendIds.add(imIdOf('8'))
  await sendMessage(talk(), { body: 'b' })
  await sendMessage(fakeConversation('group_g', { group_id: 'g' }), { body: 'c' })
  expect(sent).toMatchObject([{ body: 'b' }, { body: 'c' }])
  fakeChat.friendIds.clear()
  storage.remove('teenMode')
})

it('keeps a message that the cloud refuses, to be sent again and counted then', async () => {
  const conversation = talk()
  vi.mocked(fakeChat.messages.send).mockRejectedValueOnce(new Error('内容违规'))
  await expect(sendMessage(conversation, { body: 'a' })).rejects.toThrow('内容违规')
  const [message] = conversation.msg.loaded
  expect([message!.state, calls]).toEqual([messageStates.failed, [read]])
  await Promise.all([retryMessage(conversation, message!), retryMessage(conversation, message!)])
  expect([message!.state, calls]).toEqual([messageStates.sent, [read, read, 'send a', record]])
})

it('sends nothing again that arrived without being counted', async () => {
  serve({ [read]: [allowance(5), allowance(4)], [record]: [unreachable] })
  const conversation = talk()
  const failure = { code: 'CHAT_COUNT_UNCONFIRMED', message: '消息已发出，聊天次数未确认' }
  const onAllowance = vi.fn()
  const message = { conversation_id: conversation.id, type: 'text', body: 'a' } as ImMessage
  await expect(sendWithQuota(conversation, message, { onAllowance })).rejects.toMatchObject(failure)
  expect(message.state).toBe(messageStates.countUnconfirmed)
  expect(onAllowance.mock.calls).toMatchObject([[{ canSendNum: 5 }], [{ canSendNum: 4 }]])
  await expect(retryMessage(conversation, message)).rejects.toMatchObject(failure)
  expect(sent).toHaveLength(1)
})

describe('a chat that the member has to confirm', () => {
  const pending = 'pending_my_confirm'
  const waiting = 'waiting_confirmation'

  it.each<[string, object, object[], string[], Partial<ChatAllowance>]>([
    ['by this message', allowance(0, waiting), [], [], { canSendNum: 0, chatStatus: waiting }],
    ['still', allowance(0, pending), [allowance(2, 'true')], [confirm, read], { canSendNum: 2, chatStatus: 'true' }],
    ['still, unread', allowance(0, pending), [unreachable], [confirm, read], { canSendNum: 0, chatStatus: waiting }],
  ])('is confirmed once: %s', async (_, recorded, later, then, left) => {
    serve({ [read]: [allowance(1, pending), ...later], [record]: [recorded] })
    const onAllowance = vi.fn()
    const message = { conversation_id: 'c', type: 'text', body: 'a' } as ImMessage
    await sendWithQuota(talk(), message, { onAllowance })
    expect(calls.filter((call) => !call.startsWith('send'))).toEqual([read, record, ...then])
    expect(sent.map(({ type }) => type)).toEqual(['text', 'chat-confirm'])
    expect(sent[1]!.body).toEqual({ version: 1, userId: '7' })
    expect(onAllowance).toHaveBeenLastCalledWith(left)
  })
})

describe('a message that waits for its turn', () => {
  async function second(options: object, change: () => unknown) {
    const conversation = talk()
    const first = sendMessage(conversation, { body: 'a' }).catch(() => {})
    const waiting = sendWithQuota(conversation, { type: 'text', body: 'b' } as ImMessage, options)
    const failure = waiting.then(() => '', ({ message }) => message)
    await change()
    await first
    return failure
  }

  it('is dropped when the member or the page has changed', async () => {
    const changed = '聊天会话已切换，请重新发送'
    let isCurrent = true
    expect(await second({ isCurrent: () => isCurrent }, () => (isCurrent = false))).toBe(changed)
    expect(await second({}, () => store.dispatch('session/clear'))).toBe(changed)
    expect(sent.map(({ body }) => body)).not.toContain('b')
  })

  it('is dropped when its time is up', async () => {
    const sendAttempt = chatDeadline()
    expect(await second({ sendAttempt }, sendAttempt.cancel)).toBe('聊天准备超时，请检查网络后重试')
  })
})

it('keeps pushes from being held back for the name of their vendor', async () => {
  const message = await sendMessage(talk(), { type: 'location', body: { name: '个推大厦' } })
  expect(message.body).toEqual({ name: '个\u200b推大厦' })
})
