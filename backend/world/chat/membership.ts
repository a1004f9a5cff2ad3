import type { GroupRole, ImUserId } from '@/chat/protocol'
import type { World } from '../world'
import { newId, nextTime, type Group } from './cloud'
import { conversationOf, groupConversationId, hasLeft, openConversation, tellOfConversation } from './conversations'
import { groupRecord, membersOf, roleIn } from './groups'

export function createGroup(
  world: World,
  owner: ImUserId,
  name: string,
  time = nextTime(world),
): Group {
  const group: Group = {
    _id: newId(world, 'chat'),
    name,
    avatar_file: null,
    notice: '',
    notice_time: null,
    isMuteAllMembers: false,
    members: new Map(),
  }
  world.chat.groups.set(group._id, group)
  join(world, group, owner, 2, time)
  return group
}

/** Whoever comes back finds the conversation as it was left. */
export function join(
  world: World,
  group: Group,
  user: ImUserId,
  role: GroupRole = 0,
  time = nextTime(world),
): void {
  if (group.members.has(user)) return
  group.members.set(user, { _id: newId(world, 'member'), role, active_time: time })
  const own = openConversation(world, user, groupConversationId(group._id), { group_id: group._id })
  if (hasLeft(own)) own.absences.at(-1)!.until = time
  Object.assign(own, { time, hidden: false })
}

/** A group without its owner goes to the next one. */
export function leave(world: World, group: Group, user: ImUserId): void {
  const [wasOwner, left] = [roleIn(group, user) === 2, groupRecord(group)]
  group.members.delete(user)
  const [heir] = wasOwner ? membersOf(world, group) : []
  if (heir) group.members.get(heir.user._id)!.role = 2
  const id = groupConversationId(group._id)
  const own = conversationOf(world, user, id)
  if (own) {
    own.absences.push({ from: nextTime(world), until: Infinity, group: left })
    // Their phones no longer list it, so nobody could read it there.
    own.unread_count = 0
  }
  tellOfConversation(world, user, id)
}

/** Tells all who are in it what it is like now. */
export function tellOfGroup(world: World, { _id, members }: Group): void {
  for (const user of members.keys()) tellOfConversation(world, user, groupConversationId(_id))
}
