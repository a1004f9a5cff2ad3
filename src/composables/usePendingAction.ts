import { whenLeftForOtherTab } from '@/services/navigation'
import { withTimeLimit } from '@/services/timeLimit'
import { onHide, onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { useLoginGate } from './useLoginGate'

type Action = () => unknown

/** Milliseconds that an action waits for the page's lists at most. */
const patience = 3000

/**
 * Lets a guest sign in and go on with what they had tapped. The page stays open and is reloaded as the member's:
 *
 *     const { gate, showLoginPopup, loginPopup } = usePendingAction(reloadLists)
 *     const greet = (card) => gate(() => openChat(card))
 *     // <AppLoginPopup v-model="showLoginPopup" v-bind="loginPopup" />
 *
 * A page that has to open anew is told the action by its address: it uses `useLoginGate`.
 */
export function usePendingAction(reload: () => unknown = () => {}) {
  const page = usePage()
  const { authenticated, showLoginPopup, requestLogin } = useLoginGate()
  let pending: Action | undefined
  let isGone = false

  /** For a member at once; of a guest's actions the newest one waits. */
  function gate(action: Action): unknown {
    pending = action
    return requestLogin() ? run() : undefined
  }

  function run(): unknown {
    const action = pending
    pending = undefined
    return action?.()
  }

  async function goOn(): Promise<void> {
    if (isGone) return
    const reloading = (async () => reload())()
    await withTimeLimit(reloading, patience, () => new Error('The lists take too long')).catch(() => {})
    // The member may have gone on to another page meanwhile.
    if (topPage()?.id !== page.id) pending = undefined
    await run()
  }

  /** It also closes by itself, when a stored session turns out to be good. */
  function followClosing(): void {
    if (authenticated.value) void run()
    else pending = undefined
  }

  onHide(() =>
    whenLeftForOtherTab(page.route, () => {
      showLoginPopup.value = false
      pending = undefined
    }),
  )
  onUnload(() => {
    isGone = true
    pending = undefined
  })

  return {
    authenticated,
    /** For what is tapped again after the sign-in. */
    requestLogin,
    gate,
    showLoginPopup,
    loginPopup: { stayOnPage: true, onClose: followClosing, onSuccess: goOn },
  }
}
