import { computed, ref } from 'vue'
import { friendDeleteSyncQueue, friendReplySync } from '@/services/friends/friendSync'
import type { PendingSyncStore } from '@/services/friends/pendingSync'
import { onShow } from '@/shell/pages/page'

/** What the chat has yet to learn; tried again whenever the page is shown. */
function useFriendSync({ list, retry }: Pick<PendingSyncStore, 'list' | 'retry'>) {
  const pending = computed(() => list().length)
  const retrying = ref(false)

  async function tryAgain(): Promise<void> {
    if (retrying.value) return
    retrying.value = true
    await retry().finally(() => (retrying.value = false))
  }

  onShow(tryAgain)
  return { pending, retrying, retry: tryAgain }
}

export const useFriendReplySync = () => useFriendSync(friendReplySync)
export const useFriendDeleteSync = () => useFriendSync(friendDeleteSyncQueue)
