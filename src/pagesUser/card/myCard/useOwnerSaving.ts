import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { userApi } from '@/services/profile/userApi'
import { emit } from '@/shell/events'
import type { CardState } from './context'

/** Adds the card's owner to the viewer's private contacts. */
export function useOwnerSaving(state: CardState) {
  const isSaving = ref(false)

  async function saveOwner(): Promise<void> {
    const id = state.card?.id
    // A guest may turn out to be the owner, or to have saved them long ago.
    if (isSaving.value || !id || state.isOwner || state.isSaved) return
    isSaving.value = true
    try {
      await userApi.privateMapConvert(id)
      state.isSaved = true
      feedback.toast('添加成功')
      emit('connectMy:refresh', undefined)
    } catch (error) {
      feedback.failure(error, '添加失败')
    } finally {
      isSaving.value = false
    }
  }

  return { isSaving, saveOwner }
}
