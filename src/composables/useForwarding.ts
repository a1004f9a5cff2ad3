import { leavePage } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { onLoad } from '@/shell/pages/page'
import type { PageQuery } from '@/shell/pages/types'

/** For routes of earlier versions: opens the page that took their place, and leaves when that fails. */
export function useForwarding(forward: (query: PageQuery) => Promise<void>): void {
  onLoad((query) =>
    forward(query).catch((error) => {
      appMonitor.reportError(error, { scope: 'navigation.forward' })
      return leavePage()
    }),
  )
}
