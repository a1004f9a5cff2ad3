import { noteOf } from '@/chat/notes'
import type { ChatPush, ImUserId, MessageRecord } from '@/chat/protocol'
import { pushTo } from '../push'
import type { World } from '../world'
import { memberBehind, userNamed } from './people'

/** Tells a member of a message whose chat is connected nowhere. */
export function pushMessage(world: World, to_uid: ImUserId, message: MessageRecord): void {
  const member = memberBehind(world, to_uid)
  if (!member?.push || world.chat.inboxes.get(to_uid)?.phones.size) return
  const { _id, conversation_id, group_id, create_time, from_uid } = message
  const payload: ChatPush = {
    type: 'chat-message',
    data: { _id, conversation_id, group_id, create_time, to_uid },
  }
  pushTo(world, member, { title: userNamed(world, from_uid).nickname, content: noteOf(message), payload })
}
