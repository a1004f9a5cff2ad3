import type { ImUserId } from '@/chat/protocol'
import type { Member } from '../member'
import type { World } from '../world'
import { befriendInChat, inviteInChat } from './friends'
import { chatIdFor, chatIdOf } from './people'

/** Lets members into the chat, with the friends and requests that the app server knows. */
export function openAccounts(world: World, members: readonly Member[]): void {
  const isNew = new Set(members.map(({ id }) => id))
  for (const id of isNew) world.chat.accounts.set(chatIdFor(id), id)
  for (const { member_ids } of world.friendships.all()) {
    if (member_ids.some((id) => isNew.has(id))) befriendInChat(world, ...member_ids)
  }
  for (const { from_id, to_id, status } of world.friendRequests.all()) {
    if (status === 0 && (isNew.has(from_id) || isNew.has(to_id))) inviteInChat(world, from_id, to_id)
  }
}

/** The member's account, made when there is none. */
export function accountOf(world: World, member: Member): ImUserId {
  if (!chatIdOf(world, member.id)) openAccounts(world, [member])
  return chatIdFor(member.id)
}
