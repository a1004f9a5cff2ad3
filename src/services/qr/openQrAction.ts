import { feedback } from '@/services/feedback/feedback'
import { friendTargetOf } from '@/services/friends/apply'
import { navigation } from '@/services/navigation'
import { readShareId } from '@/services/share/shareIds'
import { fieldsOf, parseJson } from '@/services/values/fields'

/**
 * Opens the page that a code of the app asks for: `{"version":2,"operate_type":"add_branch","data":{"branch_id":3}}`,
 * as it is or in Base64. Any other code fails with "invalid" once the member has been told.
 */
export async function openQrAction(text: string): Promise<void> {
  const code = text.trim()
  const { operate_type, data } = fieldsOf(parseJson(code) ?? parseJson(readShareId(code)))
  const fields = fieldsOf(data)
  const { friend_user_id, friend_uid, accid, id, title, branch_id } = fields
  if (operate_type === 'add_friend' && (friend_user_id || friend_uid || id || accid)) return addFriend(fields)
  if (operate_type === 'activity_sign' && id) return navigation.push('/pagesContacts/index/activity/sign', { id, title })
  if (operate_type === 'add_branch' && branch_id) return navigation.push('/pagesBranch/index/joinBranch', { branch_id })
  feedback.toast('请扫正确的二维码')
  throw new Error('invalid')
}

async function addFriend(owner: Record<string, unknown>): Promise<void> {
  try {
    await navigation.push('/pagesContacts/index/myFriend/add', friendTargetOf(owner))
  } catch (error) {
    feedback.failure(error, '二维码用户信息无效')
  }
}
