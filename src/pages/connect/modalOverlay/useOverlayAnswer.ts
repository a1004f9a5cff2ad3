import { leavePage, navigation } from '@/services/navigation'
import { onUnload } from '@/shell/pages/page'

/**
 * Hands exactly one answer to the page below, whichever way this page is left; `declined` when the member
 * just goes. Answers how to leave with another one.
 */
export function useOverlayAnswer<T>(report: (answer: T) => void, declined: T) {
  let isLeaving = false
  let isReported = false

  function reportOnce(answer: T): void {
    if (isReported) return
    isReported = true
    report(answer)
  }

  onUnload(() => {
    if (!isLeaving) reportOnce(declined)
  })

  /** The page below hears it once it is on top again. */
  return async (answer: T): Promise<void> => {
    if (isLeaving) return
    isLeaving = true
    try {
      await navigation.back()
      reportOnce(answer)
    } catch {
      isLeaving = false
      reportOnce(declined)
      await leavePage()
    }
  }
}
