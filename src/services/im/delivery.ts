import { chat, messageStates, type ImConversation, type ImMessage } from '@/chat'
import { serverTime } from '@/services/request/serverClock'
import { deepCopy } from '@/services/values/deepCopy'
import { withCloudText } from './cloudText'

export interface MessageContent {
  /** "text" when left out. */
  type?: string
  body?: unknown
  /** The message that this one answers. */
  aboutMsgId?: string
}

export function buildMessage(
  { id, friend_uid, group_id }: ImConversation,
  { type = 'text', body = '', aboutMsgId }: MessageContent,
): ImMessage {
  const { _id } = chat.state.currentUser
  if (!_id) throw new Error('聊天数据加载中，请稍后重试')
  return {
    type,
    body: deepCopy(body),
    to_uid: friend_uid,
    group_id,
    conversation_id: id,
    from_uid: _id,
    client_create_time: serverTime(),
    appId: chat.appId,
    state: messageStates.sending,
    ...(aboutMsgId && { about_msg_id: aboutMsgId }),
  }
}

/** Sends a message as it is, whether or not it is allowed; it then carries the cloud's id and time. */
export async function sendToCloud({ source }: ImConversation, message: ImMessage): Promise<void> {
  message.body = withoutVendorName(message.body)
  const sending = chat.messages.send(source === undefined ? message : { ...message, chat_source: source })
  Object.assign(message, await withCloudText(sending, '消息发送失败'))
}

/** Pushes that name the vendor who delivers them are held back: a mark that nobody sees parts the name. */
function withoutVendorName(body: unknown): unknown {
  const json = JSON.stringify(body)
  return json?.includes('个推') ? JSON.parse(json.replaceAll('个推', '个\u200b推')) : body
}
