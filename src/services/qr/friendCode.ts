import { resolveUserId } from '@/services/people/ids'
import type { Id } from '@/services/values/fields'

/** The text of a code by which others ask this member to be friends; `openQrAction` reads it. */
export function friendCode(userId: Id): string {
  const friend_user_id = resolveUserId({ userId })
  if (!friend_user_id) throw new Error('缺少用户信息，无法生成好友二维码')
  return JSON.stringify({ version: 2, operate_type: 'add_friend', data: { friend_user_id } })
}
