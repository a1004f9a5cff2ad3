import { cardApi } from '@/services/card/api'
import { feedback } from '@/services/feedback/feedback'
import { myCardPath, navigation } from '@/services/navigation'
import { noteSession } from '@/services/sessionGeneration'
import { emit } from '@/shell/events'
import type { CardPage } from './context'

/** Gives whoever looks at a card one of their own; its owner gets the picture. */
export function useCardGeneration(page: CardPage) {
  const { state } = page
  let isBinding = false

  async function generate(): Promise<void> {
    const { signIn } = page
    if (isBinding) return
    if (!state.isMember) return signIn.gate(bind)
    if (state.awaitsProfile) return signIn.checkNewMember(bind)
    if (await signIn.checkProfile(state.isOwner ? 'genCard' : 'createOwnCard')) await bind()
  }

  async function bind(): Promise<void> {
    if (isBinding || !state.isMember || state.isGone || state.isBlocked) return
    if (state.isOwner) return page.covers.openPopup('save')
    const ownerId = Number(state.card?.id)
    if (!Number.isSafeInteger(ownerId) || ownerId <= 0) {
      return feedback.toast('未获取到名片主人，请刷新后重试')
    }
    const isSameMember = noteSession()
    isBinding = true
    try {
      await feedback.withLoading('正在生成名片', () => cardApi.bindGeneratedCard(ownerId))
      state.isSaved = true
      emit('contacts.saved', { userId: ownerId, isSaved: true })
      emit('connectMy:refresh', undefined)
      if (state.isShown && isSameMember()) await navigation.push(myCardPath)
    } catch (error) {
      if (!state.isGone) feedback.failure(error, '生成名片失败，请稍后重试')
    } finally {
      isBinding = false
    }
  }

  return { generate, bind }
}
