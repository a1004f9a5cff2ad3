import { computed, ref } from 'vue'
import { linkApi } from '@/services/chain/api'
import { feedback } from '@/services/feedback/feedback'
import { noteSession } from '@/services/sessionGeneration'
import { store } from '@/store'
import { report } from './chainActions'

/** Whether others may see the member's own chain. */
export function usePublicChain(memberId: string) {
  /** What was chosen, until the server has it. */
  const chosen = ref<boolean>()
  const isPublic = computed(() => chosen.value ?? Number(store.state.user.profile?.is_link) === 1)
  const isBusy = computed(() => chosen.value !== undefined)

  async function change(isOn: boolean): Promise<void> {
    const isCurrent = noteSession()
    const is_link = isOn ? '1' : '0'
    chosen.value = isOn
    try {
      await linkApi.changeOpen({ id: memberId, is_link })
      if (!isCurrent()) return
      store.commit('user/SET_PROFILE', { ...store.state.user.profile, is_link })
      feedback.toast('设置成功')
      report('changeOpenLink', '切换公开状态')
      void store.dispatch('user/loadProfile').catch(() => {})
    } catch (error) {
      feedback.failure(error, '设置失败')
    } finally {
      chosen.value = undefined
    }
  }

  return { isPublic, isBusy, change }
}
