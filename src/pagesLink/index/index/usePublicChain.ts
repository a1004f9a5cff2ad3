import { ref } from 'vue'
import { linkApi } from '@/services/chain/api'
import { feedback } from '@/services/feedback/feedback'
import { noteSession } from '@/services/sessionGeneration'
import { store } from '@/store'
import { report } from './chainActions'

/** Whether others may see the member's own chain. */
export function usePublicChain(memberId: string) {
  /** Only what the server has said: strangers could read what its owner takes for private. */
  const isPublic = ref<boolean>()
  const isBusy = ref(false)

  async function read(): Promise<void> {
    isBusy.value = true
    const profile = await store.dispatch('user/loadProfile').catch(() => null)
    isPublic.value = profile ? Number(profile.is_link) === 1 : undefined
    isBusy.value = false
  }

  async function change(isOn: boolean): Promise<void> {
    const isCurrent = noteSession()
    isPublic.value = isOn
    isBusy.value = true
    try {
      await linkApi.changeOpen({ id: memberId, is_link: isOn ? '1' : '0' })
    } catch (error) {
      feedback.failure(error, '设置失败')
      return read()
    }
    isBusy.value = false
    if (!isCurrent()) return
    feedback.toast('设置成功')
    report('changeOpenLink', '切换公开状态')
    void store.dispatch('user/loadProfile').catch(() => {})
  }

  return { isPublic, isBusy, read, change }
}
