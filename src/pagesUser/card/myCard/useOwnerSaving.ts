import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { userApi } from '@/services/profile/userApi'
import { emit } from '@/shell/events'
import type { CardState } from './context'

/** Adds the card's owner to the viewer's private contacts. */
export function useOwnerSaving(state: CardState) {
  const { isBusy: isSaving, run } = useBusy()

  async function saveOwner(): Promise<void> {
    const id = state.card?.id
    // A guest may turn out to be the owner, or to have saved them long ago.
    if (!id || state.isOwner || state.isSaved) return
    if (!(await run(() => userApi.privateMapConvert(id), '添加失败'))) return
    state.isSaved = true
    feedback.toast('添加成功')
    emit('connectMy:refresh', undefined)
  }

  return { isSaving, saveOwner }
}
