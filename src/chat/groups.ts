import { cutText, withoutTurns } from '@/shell/signs'
import { call } from './calls'
import type { GroupMember, GroupMemberRecord } from './protocol'
import type { ChatPackage } from './types'
import { noteUsers } from './users'

const longestName = 20

/**
 * Nobody is left out for want of a name: the group's managers could never remove them. Of a deleted member there is no
 * record, or an empty one.
 */
function withUser({ user_id, user, ...member }: GroupMemberRecord): GroupMember {
  const nickname = user?._id ? withoutTurns(user.nickname ?? '') || 'Tavlo用户' : '未知用户'
  return { ...member, user: { _id: user_id, avatar_file: null, ...user, nickname } }
}

export const groups: ChatPackage['groups'] = {
  /** As many names as fit, and one at least. */
  nameFor(people) {
    const names = people.flatMap(({ nickname }) => nickname?.trim() || [])
    while (names.length > 1 && names.join('、').length > longestName) names.pop()
    return cutText(names.join('、'), longestName) || '群聊'
  },
  async create(user_ids, name) {
    const group = { user_ids, group_id: false, groupInfo: { name } } as const
    return (await call('chooseUserIntoGroup', group)).group_id
  },
  async invite(group_id, user_ids) {
    await call('chooseUserIntoGroup', { user_ids, group_id })
  },
  async members(group_id, page) {
    const members = await call('groupMembers', { group_id, ...page })
    noteUsers(members.map(({ user }) => user ?? undefined))
    return members.map(withUser)
  },
  async change(group_id, change) {
    await call('changeGroup', { group_id, ...change })
  },
  async removeMembers(group_id, user_ids) {
    await call('removeFromGroup', { group_id, user_ids })
  },
  async leave(group_id) {
    await call('leaveGroup', { group_id })
  },
}
