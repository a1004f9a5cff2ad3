/*
 * Answers the calls about group chats: inviting, listing, changing, removing and leaving. The
 * group is first fetched through ownGroup, or through managedGroup where the call needs a manager,
 * and those calls decide whether the caller may go on. Changes are made next, and tellOfGroup
 * comes last so that it speaks of the finished state.
 */
import type { ImUserId } from '@/chat/protocol'
import { isRecord, listOf, textOf } from '../api/fields'
import { Refusal } from '../refusal'
import type { World } from '../world'
import { isKeptAway } from '../world/block'
import { groupRecord, managedGroup, membersOf, ownGroup, roleIn } from '../world/chat/groups'
import { createGroup, join, leave, tellOfGroup } from '../world/chat/membership'
import { memberBehind, userNamed } from '../world/chat/people'
import { friendshipOf } from '../world/relation'
import { limitOf, userOf, type Answerers } from './call'

export const groupCalls = {
  chooseUserIntoGroup(world, me, { user_ids, group_id, groupInfo }) {
    const standing = group_id ? ownGroup(world, me, textOf(group_id)) : undefined
    // Whoever is in the group already drops out here, before the friendship check, so naming them
    // again neither fails nor joins them twice.
    const people = peopleNamed(world, user_ids).filter((user) => !standing?.members.has(user))
    // All are checked before a group is created or anybody joins. In one loop with join, a refusal
    // for the third person would leave the first two inside.
    for (const user of people) checkInvitable(world, me, user)
    // Without a name of its own, a new group is called after the inviter and the first people
    // invited, four nicknames at most.
    const group = standing ?? createGroup(world, me, nameOf(groupInfo) || namesOf(world, [me, ...people]))
    for (const user of people) join(world, group, user)
    tellOfGroup(world, group)
    return { group_id: group._id }
  },

  groupMembers(world, me, { group_id, skip = 0, limit, keyword }) {
    // A skip that is no number counts as 0, and so does a negative one, which slice would
    // otherwise count from the end.
    const start = Math.max(0, Number(skip) || 0)
    return membersOf(world, ownGroup(world, me, textOf(group_id)))
      .filter(({ user }) => user.nickname.includes(textOf(keyword)))
      .slice(start, start + limitOf(limit))
  },

  changeGroup(world, me, { group_id, name, notice, isMuteAllMembers }) {
    const group = managedGroup(world, me, textOf(group_id))
    // An empty name is ignored, while an empty notice is taken and clears the old one.
    if (textOf(name)) group.name = textOf(name)
    if (typeof notice === 'string') Object.assign(group, { notice, notice_time: world.now() })
    if (typeof isMuteAllMembers === 'boolean') group.isMuteAllMembers = isMuteAllMembers
    tellOfGroup(world, group)
    return groupRecord(group)
  },

  removeFromGroup(world, me, { group_id, user_ids }) {
    const group = managedGroup(world, me, textOf(group_id))
    const people = peopleNamed(world, user_ids).filter((user) => group.members.has(user))
    // Roles are compared by rank, and equals can't remove each other. This also stops callers from
    // removing themselves; leaveGroup is for that. One such person refuses the whole call before
    // anybody has left.
    if (people.some((user) => roleIn(group, user) >= roleIn(group, me))) {
      throw new Refusal('不能移出群主或管理员')
    }
    for (const user of people) leave(world, group, user)
    tellOfGroup(world, group)
    return null
  },

  leaveGroup(world, me, { group_id }) {
    const group = ownGroup(world, me, textOf(group_id))
    leave(world, group, me)
    tellOfGroup(world, group)
    return null
  },
} satisfies Partial<Answerers>

function checkInvitable(world: World, me: ImUserId, user: ImUserId): void {
  const [member, other] = [memberBehind(world, me), memberBehind(world, user)]
  const { nickname } = userNamed(world, user)
  // Asked before the friendship, so somebody who keeps the inviter away is reported as such even
  // if they are no friends.
  if (other && isKeptAway(world, other, member)) throw new Refusal(`${nickname}已将您屏蔽，无法邀请加入群聊`)
  if (!other || !friendshipOf(world, member, other)) throw new Refusal(`${nickname}不是您的好友，无法邀请加入群聊`)
}

/** Each once; somebody unknown is refused before anything happens. */
function peopleNamed(world: World, ids: unknown): ImUserId[] {
  const people = [...new Set(listOf(ids).map(userOf))]
  for (const id of people) userNamed(world, id)
  return people
}

const nameOf = (groupInfo: unknown) => (isRecord(groupInfo) ? textOf(groupInfo.name) : '')

const namesOf = (world: World, people: ImUserId[]) =>
  people
    .slice(0, 4)
    .map((id) => userNamed(world, id).nickname)
    .join('、')
