import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { openChat } from '@/services/openChat'
import { isOperated, resolveUserId } from '@/services/people/ids'
import { currentMemberId } from '@/services/profile/memberId'
import { topPage } from '@/shell/pages/stack'
import { isFriend } from './friendList'

/**
 * Opens the form that asks somebody to be friends, or the chat with whoever is a friend already: lists don't tell, nor
 * does what a guest saw before the sign-in. Never fails: the member is told.
 */
export async function openAddFriend(person: Parameters<typeof resolveUserId>[0]): Promise<void> {
  const friend_user_id = resolveUserId(person)
  if (!friend_user_id) return feedback.toast('缺少好友用户信息，请刷新后重试')
  // Accounts of the platform can have the number of a member.
  if (!isOperated(person)) {
    if (friend_user_id === currentMemberId()) return
    const page = topPage()
    const isKnown = await feedback.withLoading('加载中', () => isFriend(friend_user_id)).catch(() => false)
    if (topPage() !== page) return
    if (isKnown) return void (await openChat({ userId: friend_user_id }))
  }
  await navigation
    .push('/pagesContacts/index/myFriend/add', { friend_user_id })
    .catch((error) => feedback.failure(error, '获取好友信息失败，请重试'))
}
