import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { leavePage } from '@/services/navigation'

/** Saves what a page is about, and leaves the page once that is done. */
export function useSaving(save: () => Promise<unknown>) {
  const isSaving = ref(false)

  async function saveAndLeave(): Promise<void> {
    if (isSaving.value) return
    isSaving.value = true
    try {
      await save()
      await leavePage()
    } catch (error) {
      feedback.failure(error, '保存失败，请重试')
    } finally {
      isSaving.value = false
    }
  }

  return { isSaving, saveAndLeave }
}
