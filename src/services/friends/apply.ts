import { externalUserIdOf } from '@/services/im/identity'
import { noteMember, type ImUserId } from '@/services/im/member'
import { normalizeId, resolveUserId } from '@/services/people/ids'
import { currentMemberId } from '@/services/profile/memberId'
import { firstPresent, type Fields, type Id } from '@/services/values/fields'
import { relationshipApi } from './api'

export const longestApplyMessage = 256

type Person = NonNullable<Parameters<typeof resolveUserId>[0]['source']> & Fields<{ accid: Id; idServer: Id }>
type FriendTarget = { friend_user_id: string } | { accid: string }

/** Whom a request goes to: the member, or the chat account where only that is known. */
export function friendTargetOf(record: Person): FriendTarget {
  const friend_user_id = resolveUserId({ source: record })
  if (friend_user_id) return { friend_user_id }
  const accid = normalizeId(firstPresent(record.accid, record.idServer))
  if (!accid) throw new Error('缺少用户信息，请刷新后重试')
  return { accid }
}

export function validateApplyMessage(text: string): string {
  const message = text.trim()
  if (message.length > longestApplyMessage) throw new Error(`申请留言不能超过${longestApplyMessage}字`)
  return message
}

export async function sendFriendApplication(target: FriendTarget, message: string) {
  if (!currentMemberId()) throw new Error('请先登录')
  return relationshipApi.applyFriend({ ...target, type: 2, msg: validateApplyMessage(message) })
}

/** For chats, which know the other by the id there. */
export async function applyFriendByImUser(id: ImUserId, message: string) {
  const member = noteMember()
  const friend_user_id = await externalUserIdOf(id)
  member.check()
  return sendFriendApplication({ friend_user_id }, message)
}
