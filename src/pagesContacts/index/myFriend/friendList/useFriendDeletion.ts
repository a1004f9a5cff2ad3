import { ref, shallowRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { deleteFriendWithImCleanup } from '@/services/friends/friendSync'
import type { RelationshipUser } from '@/services/friends/records'
import { appMonitor } from '@/services/tracking/appMonitor'
import { toText } from '@/services/values/fields'

/** Asks before a friend is deleted. The dialog stays when it fails. */
export function useFriendDeletion(done: (friend: RelationshipUser) => void) {
  const friend = shallowRef<RelationshipUser>()
  const isDeleting = ref(false)

  async function deleteFriends(): Promise<void> {
    const chosen = friend.value
    if (!chosen || isDeleting.value) return
    isDeleting.value = true
    try {
      const { imSyncPending } = await deleteFriendWithImCleanup(chosen)
      feedback.toast(imSyncPending ? '好友已删除，聊天列表待同步' : '删除成功')
      friend.value = undefined
      done(chosen)
    } catch (error) {
      const page = 'pagesContacts/index/myFriend/friendList'
      appMonitor.reportError(error, { page, operation: 'deleteFriend', userId: toText(chosen.id) })
      feedback.failure(error, '删除好友失败')
    } finally {
      isDeleting.value = false
    }
  }

  return {
    friend,
    isDeleting,
    deleteFriends,
    ask: (chosen: RelationshipUser) => (friend.value = chosen),
    cancel: () => {
      if (!isDeleting.value) friend.value = undefined
    },
  }
}
