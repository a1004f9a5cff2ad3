import { onScopeDispose } from 'vue'
import type { TipQuestion } from '@/composables/useContactActions'
import { askedTip } from '@/pages/connect/modalOverlay/askedTip'
import { overlayPath } from '@/services/contacts/overlayEvents'
import { feedback } from '@/services/feedback/feedback'
import { navigation, type PageParams } from '@/services/navigation'
import { on } from '@/shell/events'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'

/** The dialogs above the map: a page of their own shows them, one of each kind at a time. */
export function useMapDialogs() {
  let isLoginRequested = false
  let pending: (() => unknown) | undefined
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

  function forgetLogin(): void {
    isLoginRequested = false
    pending = undefined
  }

  const isMember = () => store.getters['session/authenticated']

  /** A guest who has signed in goes on with what they had tapped. */
  function goOn(): unknown {
    const action = pending
    forgetLogin()
    return isMember() && action?.()
  }

  async function showLogin(): Promise<void> {
    if (isLoginRequested) return
    isLoginRequested = true
    if (!(await openOverlay({ type: 'login' }, '登录页面打开失败'))) forgetLogin()
  }

  function gate(action: () => unknown): unknown {
    if (isMember()) return action()
    pending = action
    return showLogin()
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

  onScopeDispose(on('connect:loginOverlayClosed', goOn))
  onScopeDispose(on('connect:tipDialogResult', ({ confirmed }) => settleTip(confirmed)))

  return { openOverlay, showLogin, forgetLogin, gate, openTipDialog }
}
