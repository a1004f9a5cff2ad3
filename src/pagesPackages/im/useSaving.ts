import { useBusy } from '@/composables/useBusy'
import { leaveIfOnTop } from '@/services/navigation'
import { topPage } from '@/shell/pages/stack'

/** Saves what a page is about, and leaves the page once that is done. */
export function useSaving(save: () => Promise<unknown>) {
  const { isBusy: isSaving, run } = useBusy()

  async function saveAndLeave(): Promise<void> {
    const page = topPage()
    await run(() => save().then(() => leaveIfOnTop(page)), '保存失败，请重试')
  }

  return { isSaving, saveAndLeave }
}
