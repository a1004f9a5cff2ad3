import { watch } from 'vue'
import { store } from '@/store'

/**
 * A member whose session is lost signs in again and goes on with what was being written or published. Anybody else
 * who signs in on this phone must neither see nor send it.
 */
export function forgetFormsOfOthers(): void {
  let owner = ''
  watch(
    () => store.state.session.userId,
    (userId) => {
      if (!userId) return
      const isSomebodyElse = owner !== '' && userId !== owner
      owner = userId
      if (!isSomebodyElse) return
      store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic', 'goods', 'activity'])
      store.commit('cacheComment/RESET')
    },
    { immediate: true, flush: 'sync' },
  )
}
