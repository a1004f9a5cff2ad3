import { messageStates, type BusinessUserId, type ImConversation, type ImMessage } from '@/chat'
import { ChatCountError } from './counting'
import { buildMessage, type MessageContent } from './delivery'
import { conversationWith } from './directChat'
import { peerIdOf } from './identity'
import { sendWithQuota, type SendOptions } from './sendWithQuota'
import { ensureReady } from './signIn'
import { checkTeenMode } from './teenMode'

export interface NewMessage extends MessageContent {
  /** What has to be done before the message is sent again, such as uploading its file. */
  beforeRetry?: () => Promise<unknown>
  /** Gets the message as it stands in the conversation. Should it fail, that one can be sent again. */
  onShown?: (message: ImMessage) => void
}

/** The message stands in the conversation once the server lets it through. */
export async function sendMessage(
  conversation: ImConversation,
  { beforeRetry, onShown, ...content }: NewMessage,
  receiveUserId?: BusinessUserId,
): Promise<ImMessage> {
  await ensureReady()
  await checkTeenMode(conversation)
  const message = buildMessage(conversation, content)
  if (message.type === 'text') {
    message.body = String(message.body).trim()
    if (!message.body) throw new Error('消息内容不能为空')
  }
  return sendWithQuota(conversation, message, {
    receiveUserId,
    onAllowed(allowed) {
      const stored = conversation.msg.add(allowed)
      if (beforeRetry) stored.__beforeRetriesAction = beforeRetry
      onShown?.(stored)
      return stored
    },
  })
}

/** Sends a failed message again; it is counted then. */
export async function retryMessage(
  conversation: ImConversation,
  message: ImMessage,
  options?: SendOptions,
): Promise<ImMessage> {
  await ensureReady()
  if (message.state === messageStates.countUnconfirmed) throw new ChatCountError()
  if (message.state === messageStates.sending || message.state === messageStates.sent) return message
  message.state = messageStates.sending
  try {
    await message.__beforeRetriesAction?.()
  } catch (error) {
    message.state = messageStates.failed
    throw error
  }
  delete message.__beforeRetriesAction
  message.isRetries = true
  return sendWithQuota(conversation, message, options)
}

/** Sends to whom a record is about, and answers with their conversation. */
export async function sendToUser(peer: object, message: NewMessage): Promise<ImConversation> {
  await ensureReady()
  const peerId = peerIdOf(peer)
  const conversation = await conversationWith(peerId)
  await sendMessage(conversation, message, peerId)
  return conversation
}
