import { useBusy } from '@/composables/useBusy'
import { useTypedForm } from '@/composables/useTypedForm'
import { leaveIfOnTop } from '@/services/navigation'
import { topPage } from '@/shell/pages/stack'

/** Saves what a member has typed on a page, and leaves the page once that is done. */
export function useSaving(form: object, isChanged: () => boolean, save: () => Promise<unknown>) {
  const { isBusy: isSaving, run } = useBusy()
  useTypedForm({ form, isChanged, isSending: isSaving })

  async function saveAndLeave(): Promise<void> {
    const page = topPage()
    if (await run(save, '保存失败，请重试')) await leaveIfOnTop(page)
  }

  return { isSaving, saveAndLeave }
}
