import { beforeEach, expect, it, vi } from 'vitest'
import { messageStates, type ImMessage, type RichValue } from '@/chat'
import { uploadVoice } from '@/components/chat/input/uploadToChat'
import { feedback } from '@/services/feedback/feedback'
import { fakeChat } from '@/services/im/testing'
import { storage } from '@/services/storage'
import { store } from '@/store'
import { openChat, server, startServer } from './testing'

vi.mock('@/components/chat/input/uploadToChat')
vi.mock('@/shell/http')
vi.mock('@/chat', async (original) => ({
  ...(await original<object>()),
  chat: (await import('@/services/im/testing')).fakeChat,
}))

const some = { canSendNum: 3, chatStatus: '' }
const answered = { _id: 'first', type: 'text', body: '在吗？' } as ImMessage

let toasts: string[]

beforeEach(async () => {
  storage.remove('im:chat-rules:v1:7')
  toasts = []
  vi.spyOn(feedback, 'toast').mockImplementation((text) => void toasts.push(text))
  await startServer()
})

async function openReady() {
  const chat = openChat()
  await chat.rules.refreshBusinessChatRules()
  return chat
}

it.each(['  ', '&nbsp;', '\n'])('sends no empty message: %j', async (text) => {
  const { conversation, sending } = await openReady()
  conversation.chatInputContent = text
  await sending.confirmInput()
  expect([toasts, server.sent]).toEqual([['不能发送空消息'], []])
})

it('sends what the input holds as an answer, and is ready for the next before the server has counted it', async () => {
  let count!: () => void
  const counted = new Promise<void>((resolve) => (count = resolve))
  await startServer({ '/im/record/chat/num': () => counted })
  server.allowance = some
  const { conversation, room, sending } = await openReady()
  conversation.chatInputContent = ' 在的 '
  room.answerMsg = answered
  await sending.confirmInput()
  expect(conversation.msg.loaded).toMatchObject([{ body: '在的', about_msg_id: 'first' }])
  expect([conversation.chatInputContent, room.answerMsg, sending.chatInputSubmitting.value]).toEqual(['', undefined, false])
  count()
})

it('keeps what was typed while a message was prepared, and what was not sent with it', async () => {
  server.allowance = some
  const { conversation, sending } = await openReady()
  conversation.chatInputContent = '第一句'
  const sent = sending.confirmInput()
  conversation.chatInputContent = '第一句 还有'
  await sent
  expect(conversation.chatInputContent).toBe('还有')
  await sending.beforeSendMsg({ location: { name: '公司' } })
  expect(conversation.chatInputContent).toBe('还有')
  expect(conversation.msg.loaded.map(({ type }) => type)).toEqual(['text', 'location'])
})

it('breaks off no word that is composed when a message leaves the input', async () => {
  server.allowance = some
  const { conversation, sending } = await openReady()
  conversation.chatInputContent = '第一句'
  const sent = sending.confirmInput()
  document.body.dispatchEvent(new Event('compositionstart', { bubbles: true }))
  conversation.chatInputContent = '第一句hai you'
  await vi.waitFor(() => expect(conversation.msg.loaded).toMatchObject([{ state: messageStates.sent }]))
  expect([conversation.chatInputContent, sending.chatInputSubmitting.value]).toEqual(['第一句hai you', true])
  conversation.chatInputContent = '第一句还有'
  document.body.dispatchEvent(new Event('compositionend', { bubbles: true }))
  await sent
  expect(conversation.chatInputContent).toBe('还有')
})

it('leaves a text in the input when the server refuses it, also once the page is gone', async () => {
  server.allowance = some
  const { conversation, room, sending } = await openReady()
  conversation.chatInputContent = '您好'
  server.allowance = { canSendNum: 0, chatStatus: 'blocked' }
  const sent = sending.confirmInput()
  room.isOpen = false
  await sent
  expect(conversation.chatInputContent).toBe('您好')
  expect([conversation.msg.loaded, toasts]).toEqual([[], ['该用户已将你屏蔽']])
})

it('shows friends their message at once, and marks it when it fails', async () => {
  const { conversation, sending } = await openReady()
  vi.mocked(fakeChat.messages.send).mockRejectedValueOnce(new Error('消息包含违规内容'))
  conversation.chatInputContent = '您好'
  const sent = sending.confirmInput()
  expect(conversation.msg.loaded).toMatchObject([{ state: messageStates.sending }])
  await sent
  await vi.waitFor(() => expect(conversation.msg.loaded).toMatchObject([{ state: messageStates.failed }]))
  expect(toasts).toEqual(['消息包含违规内容'])

  await sending.retriesSendMsg(conversation.msg.loaded[0]!)
  expect(conversation.msg.loaded).toMatchObject([{ state: messageStates.sent, isRetries: true }])
})

it('tries again at once without a network, so that a tap is answered', async () => {
  const { conversation, sending } = await openReady()
  const failed = conversation.msg.add({ ...answered, client_id: 'c1', state: messageStates.failed })
  store.commit('app/SET_NETWORK_TYPE', 'none')
  void sending.retriesSendMsg(failed)
  await vi.waitFor(() => expect(failed.state).not.toBe(messageStates.failed))
  store.commit('app/SET_NETWORK_TYPE', 'wifi')
})

it('does not send again what was only not counted', async () => {
  const { sending } = await openReady()
  await sending.retriesSendMsg({ ...answered, state: messageStates.countUnconfirmed })
  expect([toasts, server.sent]).toEqual([['消息已发出，聊天次数未确认'], []])
})

it.each([
  ['sent', {}, undefined],
  ['sent but not counted', { '/im/record/chat/num': () => ({ code: 500, message: 'm' }) }, undefined],
  ['refused', { '/im/chat/num': () => ({ code: 500, message: 'm' }) }, { id: 1 }],
])('puts goods away once they are %s', async (_, answers, left) => {
  await startServer(answers)
  const { room, sending } = openChat()
  room.goodsDraft = { id: 1 }
  await sending.beforeSendMsg({ 'goods-card': { goodsId: '1' } })
  expect(room.goodsDraft).toEqual(left)
})

it('sends a mention as rich text', async () => {
  const { conversation, sending } = await openReady()
  const html = '<span class="nickname" user_id="im-8">@小林</span> 好'
  conversation.chatInputContent = { html, text: '@小林 好', aboutUserIds: [] } satisfies RichValue
  await sending.confirmInput()
  await vi.waitFor(() => expect(server.sent).toMatchObject([{ type: 'rich-text', body: [{ name: 'span' }, { text: ' 好' }] }]))
  expect(conversation.chatInputContent).toBe('')
})

it('shows a voice at once, and uploads it again with the message when that failed', async () => {
  vi.mocked(uploadVoice).mockRejectedValueOnce(new Error('lost')).mockResolvedValue('cloud://voice')
  const { conversation, sending } = await openReady()
  const sent = sending.sendSoundMsg({ url: 'blob:voice', time: 3 })
  expect(conversation.msg.loaded).toMatchObject([{ type: 'sound', state: messageStates.sending }])
  await sent
  expect([conversation.msg.loaded[0]!.state, server.sent]).toEqual([messageStates.failed, []])
  await sending.retriesSendMsg(conversation.msg.loaded[0]!)
  expect(server.sent).toMatchObject([{ body: { url: 'cloud://voice', time: 3 } }])
})

it('keeps the file of a voice until it is in the cloud and the page has closed', async () => {
  const removed = vi.spyOn(URL, 'revokeObjectURL')
  vi.mocked(uploadVoice).mockRejectedValueOnce(new Error('lost')).mockResolvedValue('cloud://voice')
  const { conversation, sending, close } = await openReady()
  await sending.sendSoundMsg({ url: 'blob:first', time: 3 })
  await sending.sendSoundMsg({ url: 'blob:second', time: 3 })
  expect(removed).not.toHaveBeenCalled()
  close()
  await vi.waitFor(() => expect(removed.mock.calls).toEqual([['blob:second']]))
  await sending.retriesSendMsg(conversation.msg.loaded[0]!)
  expect(removed.mock.calls).toEqual([['blob:second'], ['blob:first']])
})

it('keeps teenagers from writing to strangers', async () => {
  storage.set('teenMode', true)
  const { sending } = await openReady()
  await sending.beforeSendMsg({ text: '您好' })
  storage.remove('teenMode')
  expect([toasts, server.sent]).toEqual([['青少年模式开启，禁止与非好友发送消息'], []])
})
