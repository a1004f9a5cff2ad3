import {
  computed,
  onScopeDispose,
  toValue,
  watch,
  type ComputedRef,
  type MaybeRefOrGetter,
  type StyleValue,
} from 'vue'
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

/**
 * Style for a page's root. The shell stops the pages that it scrolls; a page that scrolls by its own root
 * is stopped by this style, while the given overlays or any popup on the page are open.
 */
export function useModalPageStyle(
  isOverlayOpen: MaybeRefOrGetter<boolean> = false,
): ComputedRef<StyleValue> {
  const page = usePage()
  registerModalVisibility(isOverlayOpen)
  return computed(() => (page.style.noScroll && page.scrollLocks ? { overflow: 'hidden' } : {}))
}
