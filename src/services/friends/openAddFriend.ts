import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { resolveUserId } from '@/services/people/ids'

/** Opens the form that asks somebody to be friends. Never fails: the member is told. */
export async function openAddFriend(person: Parameters<typeof resolveUserId>[0]): Promise<void> {
  const friend_user_id = resolveUserId(person)
  if (!friend_user_id) return feedback.toast('缺少好友用户信息，请刷新后重试')
  await navigation
    .push('/pagesContacts/index/myFriend/add', { friend_user_id })
    .catch((error) => feedback.failure(error, '获取好友信息失败，请重试'))
}
