import { leaveIfOnTop } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import { onLoad, usePage } from '@/shell/pages/page'
import type { PageQuery } from '@/shell/pages/types'

/** For routes of earlier versions: opens the page that took their place, and leaves when that fails. */
export function useForwarding(forward: (query: PageQuery) => Promise<void>): void {
  const page = usePage()
  onLoad((query) =>
    forward(query).catch((error) => {
      appMonitor.reportError(error, { scope: 'navigation.forward' })
      return leaveIfOnTop(page)
    }),
  )
}
