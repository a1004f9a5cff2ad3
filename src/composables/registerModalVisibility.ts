import { onScopeDispose, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { usePage } from '@/shell/pages/page'

/** Keeps the page from scrolling behind an overlay of its own while the overlay is open. */
export function registerModalVisibility(isOpen: MaybeRefOrGetter<boolean>): void {
  const page = usePage()
  let holds = false

  function hold(open: boolean): void {
    if (open === holds) return
    holds = open
    page.scrollLocks += open ? 1 : -1
  }

  watch(() => toValue(isOpen), hold, { immediate: true })
  onScopeDispose(() => hold(false))
}
