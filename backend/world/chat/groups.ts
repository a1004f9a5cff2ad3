import type { GroupRecord, GroupRole, ImUserId } from '@/chat/protocol'
import { Refusal } from '../../refusal'
import type { World } from '../world'
import type { Group } from './cloud'
import { userNamed } from './people'

export function groupNamed({ chat }: World, id: string): Group {
  const group = chat.groups.get(id)
  if (!group) throw new Refusal('群聊不存在')
  return group
}

/** A group that the member is in. */
export function ownGroup(world: World, user: ImUserId, id: string): Group {
  const group = groupNamed(world, id)
  if (!group.members.has(user)) throw new Refusal('你不在该群聊中')
  return group
}

export function managedGroup(world: World, user: ImUserId, id: string): Group {
  const group = ownGroup(world, user, id)
  if (!roleIn(group, user)) throw new Refusal('只有群主和管理员可以操作')
  return group
}

export const roleIn = ({ members }: Group, user: ImUserId): GroupRole => members.get(user)?.role ?? 0

export const groupRecord = ({ members, ...group }: Group): GroupRecord => ({
  ...group,
  member_count: members.size,
})

/** The most important first. */
export function membersOf(world: World, { _id: group_id, members }: Group) {
  const rows = [...members].map(([id, member]) => ({ ...member, group_id, user_id: id, user: userNamed(world, id) }))
  return rows.sort(
    (one, other) =>
      other.role - one.role || other.active_time - one.active_time || (one._id < other._id ? 1 : -1),
  )
}
