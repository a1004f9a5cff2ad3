import { chat, type BusinessUserId } from '@/chat'
import { conversationWith } from './directChat'
import { peerIdOf } from './identity'
import { noteMember } from './member'
import { ensureReady } from './signIn'

/** A message as those read it who look into a complaint. */
interface ChatRecord {
  user_id: BusinessUserId
  type: string
  body: unknown
  create_time?: number
}

/** Of the chat with a member, the oldest one first. */
export async function newestMessages(peer: object, count: number): Promise<ChatRecord[]> {
  await ensureReady()
  const member = noteMember()
  const peerId = peerIdOf(peer)
  const { is_temp, msg } = await conversationWith(peerId)
  if (is_temp) return []
  /** Without those that never left this phone. */
  const arrived = () => msg.loaded.filter(({ _id }) => _id)
  await msg.start()
  while (arrived().length < count && msg.hasOlder) await msg.loadOlder()
  member.check()
  return arrived()
    .slice(-count)
    .map(({ from_uid, type, body, create_time }) => ({
      user_id: from_uid === chat.state.currentUser._id ? member.id : peerId,
      type,
      body,
      create_time,
    }))
}
