import { watch } from 'vue'
import { useListRefresh } from '@/composables/useListRefresh'
import type { PagedList } from '@/composables/usePagedList'
import type { ContentListScope } from '@/services/feed/contentChange'
import type { AppEventName } from '@/shell/events'
import { onShow } from '@/shell/pages/page'
import type { CardState } from './context'

interface List extends Omit<PagedList<unknown>, 'keyOf'> {
  refresh: () => Promise<void>
  clear: () => void
}

/** Reads the list of a tab when the tab is first opened, and from then on whenever it may have changed. */
export function useTabList(
  viewer: Pick<CardState, 'isOwner' | 'viewerId'>,
  { state, error, search, refresh, clear }: List,
  scope: ContentListScope,
  events: readonly AppEventName[],
) {
  const hasBegun = () => state.initialized || state.loading || Boolean(error.value)

  function open(): void {
    if (!state.loading && (!state.initialized || error.value)) void search()
  }

  /** Answers whether the list is up to date. */
  async function renew(): Promise<boolean> {
    if (!hasBegun()) return true
    await refresh()
    return !error.value
  }

  /** Some rows are the owner's alone, and each viewer likes others. */
  watch(
    () => [viewer.isOwner, viewer.viewerId],
    (_, [wasOwner]) => {
      if (!hasBegun()) return
      if (wasOwner) clear()
      void refresh()
    },
  )
  onShow(renew)
  useListRefresh(scope, renew, events)

  return { open }
}
