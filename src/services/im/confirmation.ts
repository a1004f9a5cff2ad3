import type { ImConversation } from '@/chat'
import { chatQuotaApi, readAllowance, type ChatAllowance, type ChatReceiver } from './allowance'
import type { ChatConfirmMessageBody } from './bodies'
import { buildMessage, sendToCloud } from './delivery'
import { noteMember, type NotedMember } from './member'

const underWay = new Map<string, Promise<ChatAllowance>>()

/** Tells the peer's app that the chat has been confirmed. The peer sees nothing of it. */
export async function sendChatConfirm(conversation: ImConversation): Promise<void> {
  const body: ChatConfirmMessageBody = { version: 1, userId: noteMember().id }
  await sendToCloud(conversation, buildMessage(conversation, { type: 'chat-confirm', body }))
}

/** Confirms a chat in which the member's greetings are used up; answers with what may be sent then. */
export function confirmPendingChat(
  conversation: ImConversation,
  allowance: ChatAllowance,
  receiver: ChatReceiver,
): Promise<ChatAllowance> {
  const isPending = allowance.chatStatus === 'pending_my_confirm' && allowance.canSendNum === 0
  if (!isPending) return Promise.resolve(allowance)
  const member = noteMember()
  const key = chatKey(member, conversation)
  const begun = underWay.get(key)
  if (begun) return begun
  const confirmation = confirm(conversation, allowance, receiver, member)
  underWay.set(key, confirmation)
  return confirmation.finally(() => underWay.delete(key))
}

async function confirm(
  conversation: ImConversation,
  allowance: ChatAllowance,
  receiver: ChatReceiver,
  member: NotedMember,
): Promise<ChatAllowance> {
  try {
    await chatQuotaApi.confirmChat(receiver.receiveUserId)
    member.check()
  } catch {
    return allowance
  }
  await sendChatConfirm(conversation).catch(() => {})
  const waiting = { ...allowance, chatStatus: 'waiting_confirmation' }
  return member.isCurrent() ? readAllowance(receiver).catch(() => waiting) : waiting
}

/** One member's chat; another member of this phone can have one with the same id. */
export function chatKey({ id }: NotedMember, conversation: ImConversation): string {
  return JSON.stringify([id, conversation.id])
}
