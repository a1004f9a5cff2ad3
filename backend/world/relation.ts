import { Refusal } from '../refusal'
import { inviteInChat } from './chat/friends'
import type { Member } from './member'
import { timeText } from './time'
import type { World } from './world'

export interface Friendship {
  id: number
  member_ids: [number, number]
}

export interface FriendRequest {
  id: number
  from_id: number
  to_id: number
  /** 0 waiting, 1 agreed, 2 refused. */
  status: 0 | 1 | 2
  desc: string
  created_at: string
  updated_at: string
}

export interface Follow {
  id: number
  from_id: number
  to_id: number
  /** What `to_id` names: 1 a member, 2 an official account. */
  user_type: 1 | 2
}

export function friendshipOf(world: World, one: Member | undefined, other: Member) {
  return world.friendships.find(
    ({ member_ids }) => one !== undefined && isPair(member_ids, one.id, other.id),
  )
}

const isPair = (ids: [number, number], one: number, other: number) =>
  one !== other && ids.includes(one) && ids.includes(other)

export function friendsOf(world: World, member: Member): Member[] {
  return world.friendships
    .where(({ member_ids }) => member_ids.includes(member.id))
    .map(({ member_ids: [one, other] }) => world.members.get(one === member.id ? other : one))
    .filter((friend) => friend !== undefined)
}

export function requestFriendship(world: World, from: Member, to: Member, desc: string): void {
  if (from.id === to.id) throw new Refusal('不能添加自己为好友')
  if (friendshipOf(world, from, to)) throw new Refusal('你们已经是好友了')
  const now = timeText(world.now())
  const waiting = waitingRequest(world, from, to)
  if (waiting) Object.assign(waiting, { desc, updated_at: now })
  else {
    world.friendRequests.add({
      from_id: from.id,
      to_id: to.id,
      status: 0,
      desc,
      created_at: now,
      updated_at: now,
    })
  }
  inviteInChat(world, from.id, to.id)
}

export function answerFriendship(
  world: World,
  from: Member,
  to: Member,
  isAgreed: boolean,
): void {
  const request = waitingRequest(world, from, to)
  if (!request) throw new Refusal('该好友申请不存在或已处理')
  const answer = { status: isAgreed ? 1 : 2, updated_at: timeText(world.now()) } as const
  Object.assign(request, answer)
  if (!isAgreed) return
  // Where both have asked, one answer is enough.
  Object.assign(waitingRequest(world, to, from) ?? {}, answer)
  if (!friendshipOf(world, from, to)) befriend(world, from, to)
}

export function befriend(world: World, one: Member, other: Member): void {
  world.friendships.add({ member_ids: [one.id, other.id] })
}

/** The newest one, answered or not. */
export const requestBetween = (world: World, from: Member, to: Member) =>
  world.friendRequests.where(({ from_id, to_id }) => from_id === from.id && to_id === to.id).at(-1)

function waitingRequest(world: World, from: Member, to: Member) {
  return world.friendRequests.find(
    (request) =>
      request.status === 0 && request.from_id === from.id && request.to_id === to.id,
  )
}

export function followOf(
  world: World,
  from: Member | undefined,
  to: { id: number },
  user_type: Follow['user_type'],
) {
  return world.follows.find(
    (follow) =>
      follow.from_id === from?.id && follow.to_id === to.id && follow.user_type === user_type,
  )
}
