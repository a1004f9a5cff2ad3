import { singleConversationId, type ConversationRecord, type ImUserId } from '@/chat/protocol'
import { Refusal } from '../../refusal'
import type { World } from '../world'
import { heldIn, nextTime, type OwnConversation } from './cloud'
import { groupNamed, groupRecord } from './groups'
import { tell } from './inbox'
import { userNamed } from './people'

export const groupConversationId = (group_id: string) => `group_${group_id}`

export const conversationOf = ({ chat }: World, owner: ImUserId, id: string): OwnConversation | undefined =>
  chat.conversations.get(owner)?.get(id)

type Kind = Pick<OwnConversation, 'friend_uid' | 'group_id'>

const emptyConversation = (id: string, kind: Kind): OwnConversation => ({
  id,
  ...kind,
  note: '',
  time: 0,
  unread_count: 0,
  hidden: false,
  absences: [],
})

export const hasLeft = ({ absences }: OwnConversation): boolean => absences.at(-1)?.until === Infinity

/** The owner's side of a conversation, begun when there is none. */
export const openConversation = ({ chat }: World, owner: ImUserId, id: string, kind: Kind): OwnConversation =>
  heldIn(
    heldIn(chat.conversations, owner, () => new Map<string, OwnConversation>()),
    id,
    () => emptyConversation(id, kind),
  )

export function openConversationWith(world: World, owner: ImUserId, friend_uid: ImUserId): OwnConversation {
  userNamed(world, friend_uid)
  if (friend_uid === owner) throw new Refusal('不能和自己聊天')
  const id = singleConversationId(owner, friend_uid)
  const standing = conversationOf(world, owner, id)
  if (standing) return standing
  const conversation = openConversation(world, owner, id, { friend_uid })
  conversation.time = nextTime(world)
  tellOfConversation(world, owner, id)
  return conversation
}

export function conversationRecord(world: World, owner: ImUserId, own: OwnConversation): ConversationRecord {
  const { absences: _, ...fields } = own
  return { ...fields, ...faceOf(world, owner, own), leave: hasLeft(own) }
}

/** What becomes of a group is not for those who are out of it. */
function faceOf(world: World, owner: ImUserId, own: OwnConversation) {
  const { friend_uid, group_id = '' } = own
  if (!friend_uid) {
    const group = hasLeft(own) ? own.absences.at(-1)!.group : groupRecord(groupNamed(world, group_id))
    return { group, title: group.name, avatar_file: group.avatar_file }
  }
  const user = userNamed(world, friend_uid)
  const remark = world.chat.friends.get(owner)?.get(friend_uid)
  return { user_info: user, title: remark || user.nickname, avatar_file: user.avatar_file }
}

/** For an event about a conversation that the owner may not have: then it shows nowhere. */
export const recordForEvent = (world: World, owner: ImUserId, id: string, kind: Kind) =>
  conversationRecord(
    world,
    owner,
    conversationOf(world, owner, id) ?? { ...emptyConversation(id, kind), hidden: true },
  )

export function tellOfConversation(world: World, owner: ImUserId, id: string): void {
  const own = conversationOf(world, owner, id)
  if (own) tell(world, owner, { name: 'conversation', conversation: conversationRecord(world, owner, own) })
}

/** The newest first. */
export const shownConversations = ({ chat }: World, owner: ImUserId): OwnConversation[] =>
  [...(chat.conversations.get(owner)?.values() ?? [])]
    .filter(({ hidden }) => !hidden)
    .sort((one, other) => other.time - one.time)
