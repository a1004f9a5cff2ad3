import { onScopeDispose } from 'vue'
import { on, type AppEventName, type AppEvents } from '@/shell/events'
import { onHide, onShow } from '@/shell/pages/page'

interface RefreshOptions<N extends AppEventName> {
  /** Tells whether an event is about this page. */
  accept?: (payload: AppEvents[N], name: N) => boolean
  /** Refreshes a page that is being looked at, not only when it is shown again. */
  refreshWhenVisible?: boolean
}

/**
 * Runs a page's refresh after any of these events, as soon as the page can be seen. One that answers false, or
 * fails, is still due.
 */
export function useRefreshOnEvents<N extends AppEventName>(
  events: N | readonly N[],
  run: () => unknown,
  { accept = () => true, refreshWhenVisible = false }: RefreshOptions<N> = {},
): void {
  let isDue = false
  let isVisible = false
  let isRunning = false

  /** What is asked for while it runs is done at once afterwards. */
  async function refresh(): Promise<void> {
    if (isRunning) return
    isRunning = true
    while (isDue && isVisible) {
      isDue = false
      if (await succeeds(run)) continue
      isDue = true
      break
    }
    isRunning = false
  }

  for (const name of new Set([events].flat() as N[])) {
    const stop = on(name, (payload) => {
      if (!accept(payload, name)) return
      isDue = true
      // Events that come together are answered by one refresh.
      if (refreshWhenVisible) setTimeout(refresh)
    })
    onScopeDispose(stop)
  }
  onShow(() => {
    isVisible = true
    void refresh()
  })
  onHide(() => (isVisible = false))
  onScopeDispose(() => (isVisible = false))
}

async function succeeds(run: () => unknown): Promise<boolean> {
  try {
    return (await run()) !== false
  } catch {
    return false
  }
}
