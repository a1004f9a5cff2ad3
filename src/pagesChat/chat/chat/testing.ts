import { vi } from 'vitest'
import { effectScope } from 'vue'
import type { ImConversation, ImMessage } from '@/chat'
import { imService } from '@/services/im'
import { enterApp, fakeChat, fakeConversation, imIdOf } from '@/services/im/testing'
import { serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { openRoom } from './room'
import { useChatRules } from './useChatRules'
import { useChatSending } from './useChatSending'

/** Stands in for the server that rules over the chat of member 7 with member 8. */
export const server = {
  /** Thrown when it is an error. */
  allowance: {} as object,
  sent: [] as ImMessage[],
}

export const failure = new Error('network')

export async function startServer(answers: Answers = {}): Promise<void> {
  Object.assign(server, { allowance: { canSendNum: -1, chatStatus: 'true' }, sent: [] })
  const allowance = async () => {
    if (server.allowance instanceof Error) throw server.allowance
    return { data: server.allowance }
  }
  const served = { '/im/chat/num': allowance, '/im/record/chat/num': allowance, ...answers }
  vi.mocked(sendRequest).mockImplementation(serverWith(served))
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(fakeChat.messages, 'send').mockImplementation(async (message) => {
    server.sent.push(message)
    return { _id: `id of ${message.body}`, create_time: 1 }
  })
  await imService.logout()
  await enterApp('7')
  await imService.login()
}

export function openChat(change: Partial<ImConversation> = {}) {
  const conversation = fakeConversation('single_im-8', { friend_uid: imIdOf('8'), chatInputContent: '', ...change })
  const room = openRoom(conversation)
  const rules = useChatRules(room)
  const page = effectScope()
  const sending = page.run(() => useChatSending(room, rules, () => {}))!
  return { conversation, room, rules, sending, close: () => page.stop() }
}
