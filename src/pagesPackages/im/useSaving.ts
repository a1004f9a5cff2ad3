import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop } from '@/services/navigation'
import { topPage } from '@/shell/pages/stack'

/** Saves what a page is about, and leaves the page once that is done. */
export function useSaving(save: () => Promise<unknown>) {
  const isSaving = ref(false)

  async function saveAndLeave(): Promise<void> {
    if (isSaving.value) return
    isSaving.value = true
    const page = topPage()
    try {
      await save()
      await leaveIfOnTop(page)
    } catch (error) {
      feedback.failure(error, '保存失败，请重试')
    } finally {
      isSaving.value = false
    }
  }

  return { isSaving, saveAndLeave }
}
