import type { ImUserId } from '@/chat/protocol'
import type { Member } from '../member'
import type { World } from '../world'
import { tellOfConversation } from './conversations'
import { friendIdsOf, partFriends } from './friends'
import { endToken } from './inbox'
import { leave, tellOfGroup } from './membership'
import { removeMessagesOf } from './messages'
import { chatIdOf } from './people'

/** Takes a member out of the chat with every word they wrote. The open apps of the others hear of it at once. */
export function closeChatAccount(world: World, { id }: Member): void {
  const { chat } = world
  const me = chatIdOf(world, id)
  if (!me) return
  for (const friend of friendIdsOf(world, me)) partFriends(world, me, friend)
  chat.friends.delete(me)
  for (const group of chat.groups.values()) {
    if (!group.members.has(me)) continue
    leave(world, group, me)
    tellOfGroup(world, group)
  }
  chat.conversations.delete(me)
  endConversationsWith(world, me)
  removeMessagesOf(world, me)
  chat.invitations = chat.invitations.filter(({ from_uid, to_uid }) => from_uid !== me && to_uid !== me)
  chat.notifications.delete(me)
  for (const [owner, own] of chat.notifications) {
    chat.notifications.set(owner, own.filter(({ payload }) => payload.data.from_uid !== me))
  }
  for (const { token, user } of [...chat.tokens.values()]) if (user === me) endToken(world, token)
  chat.inboxes.delete(me)
  chat.accounts.delete(me)
  // They hold messages. A phone that has missed some reads everything again.
  for (const inbox of chat.inboxes.values()) inbox.events.length = 0
}

function endConversationsWith(world: World, user: ImUserId): void {
  for (const [owner, conversations] of world.chat.conversations) {
    for (const own of [...conversations.values()]) {
      if (own.friend_uid !== user) continue
      own.hidden = true
      tellOfConversation(world, owner, own.id)
      conversations.delete(own.id)
    }
  }
}
