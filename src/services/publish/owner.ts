import { watch } from 'vue'
import { currentMemberId } from '@/services/profile/memberId'
import { store } from '@/store'

/**
 * A member whose session is lost signs in again and goes on with what was being written or published. Anybody else
 * who signs in on this phone must neither see nor send it.
 */
export function forgetFormsOfOthers(): void {
  let owner = ''
  watch(
    currentMemberId,
    (memberId) => {
      if (!memberId) return
      const isSomebodyElse = owner !== '' && memberId !== owner
      owner = memberId
      if (!isSomebodyElse) return
      store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic', 'goods', 'activity'])
      store.commit('cacheComment/RESET')
    },
    { immediate: true, flush: 'sync' },
  )
}
