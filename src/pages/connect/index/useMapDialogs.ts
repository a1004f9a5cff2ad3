import { onScopeDispose } from 'vue'
import type { TipQuestion } from '@/composables/useContactActions'
import { askedTip } from '@/pages/connect/modalOverlay/askedTip'
import { overlayPath } from '@/services/contacts/overlayEvents'
import { feedback } from '@/services/feedback/feedback'
import { navigation, type PageParams } from '@/services/navigation'
import { on } from '@/shell/events'
import { topPage } from '@/shell/pages/stack'

/** The dialogs above the map: a page of their own shows them, one of each kind at a time. */
export function useMapDialogs() {
  let answerTip: ((isConfirmed: boolean) => void) | undefined

  /** False when there is no page that will answer: it failed to open, or the member went back meanwhile. */
  async function openOverlay(query: PageParams, failure: string): Promise<boolean> {
    try {
      await navigation.push(overlayPath, query)
      return `/${topPage()?.route}` === overlayPath
    } catch (error) {
      feedback.failure(error, failure)
      return false
    }
  }

  function settleTip(isConfirmed: boolean): void {
    answerTip?.(isConfirmed)
    answerTip = undefined
    askedTip.value = undefined
  }

  /** A question that comes while another is open counts as declined. */
  async function openTipDialog(question: TipQuestion): Promise<boolean> {
    if (answerTip) return false
    const answer = new Promise<boolean>((resolve) => (answerTip = resolve))
    askedTip.value = question
    if (!(await openOverlay({ type: 'tip' }, '提示页面打开失败'))) settleTip(false)
    return answer
  }

  onScopeDispose(on('connect:tipDialogResult', ({ confirmed }) => settleTip(confirmed)))

  return { openOverlay, openTipDialog }
}
