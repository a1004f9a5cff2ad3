import { noteOf } from '@/chat/notes'
import type { ImUserId, MessageRecord, NewMessage } from '@/chat/protocol'
import type { World } from '../world'
import { heldIn, newId, nextTime, type ChatCloud } from './cloud'
import { conversationOf, openConversation, recordForEvent } from './conversations'
import { tell } from './inbox'
import { userNamed } from './people'
import { pushMessage } from './push'

const arrivalKey = (sender: ImUserId, client_id: string) => `${sender} ${client_id}`

/** The sender's own message, once it has arrived. */
export const arrivedMessage = ({ chat }: World, sender: ImUserId, client_id: string) =>
  chat.arrived.get(arrivalKey(sender, client_id))

/** Without what was said while the reader was out of the group; nothing for others. */
export function messagesIn(world: World, reader: ImUserId, conversationId: string): MessageRecord[] {
  const own = conversationOf(world, reader, conversationId)
  const messages = world.chat.messages.get(conversationId)
  if (!own || !messages) return []
  const isMissed = ({ create_time }: MessageRecord) =>
    own.absences.some(({ from, until }) => create_time >= from && create_time < until)
  return own.absences.length ? messages.filter((message) => !isMissed(message)) : messages
}

type Sent = Omit<NewMessage, 'isRetries' | 'chat_source' | 'isSilent'> & { from_uid: ImUserId }

/** Keeps a message and hands it to all who are in the conversation. */
export function deliver(
  world: World,
  sent: Sent,
  { isSilent = false, create_time = nextTime(world) } = {},
): MessageRecord {
  const { chat } = world
  const message: MessageRecord = { _id: newId(world, 'message'), ...sent, create_time }
  chat.arrived.set(arrivalKey(sent.from_uid, sent.client_id), message)
  if (!isSilent) heldIn(chat.messages, sent.conversation_id, () => []).push(message)
  const member = chat.groups.get(sent.group_id ?? '')?.members.get(sent.from_uid)
  if (member) member.active_time = create_time
  for (const [owner, kind] of sidesOf(chat, message)) {
    if (!isSilent) noteMessage(world, owner, kind, message)
    if (!isSilent && owner !== message.from_uid) pushMessage(world, owner, message)
    if (!chat.inboxes.has(owner)) continue
    const conversation = recordForEvent(world, owner, message.conversation_id, kind)
    tell(world, owner, { name: 'message', message, conversation, ...(isSilent && { isSilent }) })
  }
  return message
}

type Side = [owner: ImUserId, kind: { friend_uid: ImUserId } | { group_id: string }]

/** Everybody who is in the conversation, each with whom they see there. */
function sidesOf({ groups }: ChatCloud, { from_uid, to_uid, group_id }: MessageRecord): Side[] {
  if (to_uid) {
    return [
      [from_uid, { friend_uid: to_uid }],
      [to_uid, { friend_uid: from_uid }],
    ]
  }
  const members = groups.get(group_id ?? '')?.members.keys() ?? []
  return Array.from(members, (owner) => [owner, { group_id: group_id! }])
}

function noteMessage(world: World, owner: ImUserId, kind: Side[1], message: MessageRecord): void {
  const own = openConversation(world, owner, message.conversation_id, kind)
  own.note = rowNote(world, owner, message)
  own.time = message.create_time
  own.hidden = false
  if (owner !== message.from_uid) own.unread_count += 1
}

/** In a group others are named, for there the row's title doesn't tell who spoke. */
function rowNote(world: World, owner: ImUserId, message: MessageRecord): string {
  const note = noteOf(message)
  const { group_id, from_uid } = message
  return group_id && owner !== from_uid ? `${userNamed(world, from_uid).nickname}：${note}` : note
}

/** With what others wrote to them alone. The rows of their groups show the newest that is left to read. */
export function removeMessagesOf(world: World, user: ImUserId): void {
  const { chat } = world
  const isKept = ({ from_uid, to_uid }: MessageRecord) => from_uid !== user && to_uid !== user
  for (const [key, message] of chat.arrived) if (!isKept(message)) chat.arrived.delete(key)
  for (const [id, messages] of chat.messages) {
    const kept = messages.filter(isKept)
    if (kept.length === messages.length) continue
    if (kept.length) chat.messages.set(id, kept)
    else chat.messages.delete(id)
    for (const owner of chat.conversations.keys()) {
      const own = conversationOf(world, owner, id)
      const newest = messagesIn(world, owner, id).at(-1)
      if (own) own.note = newest ? rowNote(world, owner, newest) : ''
    }
  }
}
