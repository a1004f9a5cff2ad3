import { beforeEach, expect, it, vi } from 'vitest'
import { chat, type ImConversation, type ImMessage, type ImUserId } from '@/chat'
import { imService } from '@/services/im'
import { ChatCountError } from '@/services/im/counting'
import { leaveIfOnTop } from '@/services/navigation'
import { toastState } from '@/shell/toast'
import { useForwardTargets } from './useForwardTargets'

vi.mock('@/services/navigation')

const message = (body: string, from: string, more = {}) =>
  ({ type: 'text', body, from_uid: from as ImUserId, create_time: 1, ...more }) as ImMessage
const messages = [message('一', 'a'), message('二', 'b', { __beforeRetriesAction: () => {} })]
const sent: [string, unknown][] = []
/** Who gets nothing more after the first message. */
let refusing = ''

beforeEach(() => {
  sent.length = 0
  vi.spyOn(chat.users, 'find').mockImplementation((_id) => ({ _id, nickname: `名${_id}`, avatar_file: null }))
  vi.spyOn(chat.conversations, 'get').mockImplementation(async (which) => {
    return { id: Object.values(which)[0] } as ImConversation
  })
  vi.spyOn(chat.conversations, 'loaded', 'get').mockReturnValue([{ id: 'y', title: '梁伟豪' }] as ImConversation[])
  refusing = ''
  vi.spyOn(imService, 'sendMessage').mockImplementation(async ({ id }, { body }) => {
    if (id === refusing && body !== '一') throw new Error('对方已屏蔽您')
    sent.push([id, body])
    return {} as ImMessage
  })
})

it('goes on after a failure where it stopped, and bothers nobody who has got everything', async () => {
  const { picked, toggle, send } = useForwardTargets({ messages, merge: false })
  for (const id of ['x', 'y']) toggle(id)
  refusing = 'y'
  await send()
  expect([toastState.toast.value?.text, picked.value]).toEqual(['梁伟豪没有收到：对方已屏蔽您', ['y']])
  expect(leaveIfOnTop).not.toHaveBeenCalled()
  refusing = ''
  await send()
  expect(leaveIfOnTop).toHaveBeenCalledOnce()
  expect(sent.filter(([id]) => id === 'x').map(([, body]) => body)).toEqual(['一', '二'])
  expect(sent.filter(([id]) => id === 'y').map(([, body]) => body)).toEqual(['一', '二'])
})

it('sends again the message that stands in the chat since it has failed', async () => {
  const failed = message('一', 'me')
  vi.mocked(imService.sendMessage).mockImplementationOnce(async (_, { onShown }) => {
    onShown!(failed)
    throw new Error('消息发送失败')
  })
  const retry = vi.spyOn(imService, 'retryMessage').mockResolvedValue(failed)
  const { toggle, send } = useForwardTargets({ messages, merge: false })
  toggle('x')
  await send()
  await send()
  expect(retry).toHaveBeenCalledExactlyOnceWith({ id: 'x' }, failed)
  expect(sent).toEqual([['x', '二']])
})

it('does not send again what has arrived without being counted', async () => {
  vi.mocked(imService.sendMessage).mockRejectedValueOnce(new ChatCountError())
  const { picked, toggle, send } = useForwardTargets({ messages, merge: false })
  toggle('x')
  await send()
  expect([picked.value, sent]).toEqual([[], [['x', '二']]])
})

it('sends on what the platform has said as a record, for the cloud takes it from no member', async () => {
  const bill = message('收款 268.00 元', 'a', { type: 'pay-notify' })
  const { toggle, send } = useForwardTargets({ messages: [bill, messages[0]!], merge: false })
  toggle('x')
  await send()
  expect(sent).toEqual([['x', { title: '名a的聊天记录', msgList: [bill] }], ['x', '一']])
})

it('sends several messages as one record', async () => {
  const { toggle, send } = useForwardTargets({ messages, merge: true })
  toggle('x')
  await send()
  const plain = [message('一', 'a'), message('二', 'b')]
  expect(sent).toEqual([['x', { title: '名a和名b的聊天记录', msgList: plain }]])
})
