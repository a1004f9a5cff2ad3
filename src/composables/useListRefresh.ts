import type { ContentListsChange, ContentListScope } from '@/services/feed/contentChange'
import type { AppEventName } from '@/shell/events'
import { useRefreshOnEvents } from './useRefreshOnEvents'

/** Refreshes a page's list of posts after some were published, changed or deleted anywhere in the app. */
export function useListRefresh(
  scope: ContentListScope,
  run: () => unknown,
  extraEvents: readonly AppEventName[] = [],
): void {
  useRefreshOnEvents(['content.lists.changed', ...extraEvents], run, {
    accept: (payload, name) =>
      name !== 'content.lists.changed' || (payload as ContentListsChange).scopes.includes(scope),
    refreshWhenVisible: true,
  })
}
