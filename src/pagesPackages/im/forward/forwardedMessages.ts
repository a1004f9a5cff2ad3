import { chat, platformTypes, type ImMessage } from '@/chat'
import type { HistoryMessageBody } from '@/services/im/bodies'
import type { Forwarding } from '@/services/im/forwarding'
import type { NewMessage } from '@/services/im/messages'
import { nameOf } from '@/services/people/names'

/** What is sent to each chat: the messages one by one, or all in one record. */
export function forwardedMessages({ messages, merge }: Forwarding): NewMessage[] {
  if (merge) return [recordOf(messages)]
  // What the platform has said goes on as a part of a record alone.
  return messages.map((message) =>
    platformTypes.includes(message.type) ? recordOf([message]) : { type: message.type, body: message.body },
  )
}

function recordOf(messages: readonly ImMessage[]): NewMessage {
  const body: HistoryMessageBody = { title: titleOf(messages), msgList: messages.map(withoutPhone) }
  return { type: 'history', body }
}

function titleOf(messages: readonly ImMessage[]): string {
  if (messages.some(({ group_id }) => group_id)) return '群聊的聊天记录'
  const people = new Set(messages.map(({ from_uid }) => from_uid))
  const names = [...people].map((id) => nameOf(chat.users.find(id)))
  return `${names.join('和')}的聊天记录`
}

/** Leaves out what concerns the sender's phone alone. */
function withoutPhone(message: ImMessage): ImMessage {
  const copy = { ...message }
  delete copy.__chatScene
  delete copy.__beforeRetriesAction
  delete copy.isRetries
  return copy
}
