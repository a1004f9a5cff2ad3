import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import type { ProfilePayload } from '@/services/profile/fields'
import { saveProfile } from '@/services/profile/saveProfile'
import type { UserProfile } from '@/services/profile/userApi'
import { appMonitor } from '@/services/tracking/appMonitor'
import { store } from '@/store'

/** Saves the profile from a popup that stays open with all that was typed until the server has it. */
export function useProfileSaving(source: { module: string; operation: string }) {
  const isSaving = ref(false)

  /** `prepare` uploads what the changes need. Answers whether the profile is saved; a failure has been told. */
  async function save(prepare: () => Promise<ProfilePayload>, profile: UserProfile): Promise<boolean> {
    if (isSaving.value) return false
    isSaving.value = true
    try {
      await feedback.withLoading('正在保存', async () => {
        await saveProfile(await prepare(), profile)
        await store.dispatch('user/loadAfterLogin')
      })
      return true
    } catch (error) {
      appMonitor.reportError(error, source)
      feedback.failure(error, '保存失败，请重试')
      return false
    } finally {
      isSaving.value = false
    }
  }

  return { isSaving, save }
}
