import { messageStates, type BusinessUserId, type ImConversation, type ImMessage } from '@/chat'
import { serverTime } from '@/services/request/serverClock'
import { inTurn } from '@/services/turns'
import { chatKey } from './confirmation'
import { messageCount } from './counting'
import { sendToCloud } from './delivery'
import { sendGuard, type GuardOptions } from './sendGuard'

export interface SendOptions extends GuardOptions {
  /** The peer, where the caller knows the id. */
  receiveUserId?: BusinessUserId
  /** Runs once the message may go out, and answers with the one to send: the one that stands in the list. */
  onAllowed?: (message: ImMessage) => ImMessage
}

/**
 * Sends a message where the server lets the member. In a chat with one person they go out one after another, each
 * with the count that the one before has left. Messages to groups don't count.
 */
export async function sendWithQuota(
  conversation: ImConversation,
  message: ImMessage,
  options: SendOptions = {},
): Promise<ImMessage> {
  const guard = sendGuard(options)

  /** A message that fails here has not gone out, and can be sent again. */
  async function deliver(allow?: () => Promise<void>): Promise<ImMessage> {
    let sent = message
    try {
      guard.check()
      await allow?.()
      sent = options.onAllowed?.(message) ?? message
      await sendToCloud(conversation, sent)
      return sent
    } catch (error) {
      sent.state = messageStates.failed
      sent.create_time ??= serverTime()
      throw error
    }
  }

  if (conversation.group_id || message.type === 'chat-confirm') {
    const sent = await deliver()
    sent.state = messageStates.sent
    return sent
  }
  const count = messageCount(conversation, message, guard, options.receiveUserId)
  return inTurn(chatKey(guard.member, conversation), async () => {
    const sent = await deliver(count.ask)
    await count.record(sent)
    return sent
  })
}
