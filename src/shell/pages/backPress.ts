import { effectScope, watch } from 'vue'
import type { Page } from './page'
import { topPage } from './stack'
import type { BackSource } from './types'

/** While something lies over a page, back presses go to it before all that was opened earlier. */
export function takeBackPresses(
  page: () => Page | undefined,
  isOpen: () => boolean,
  handler: (source: BackSource) => boolean,
): void {
  watch(
    isOpen,
    (open, _, onCleanup) => {
      if (!open) return
      const scope = effectScope(true)
      scope.run(() => page()?.on('backPress', handler))
      onCleanup(() => scope.stop())
    },
    { immediate: true, flush: 'sync' },
  )
}

/** For what lies over all pages: while it is open, a back press or Escape closes it and keeps the page below. */
export function closeOnBackPress(isOpen: () => boolean, close: () => void): void {
  takeBackPresses(topPage, isOpen, (source) => {
    if (source === 'member') close()
    return source === 'member'
  })
  watch(
    isOpen,
    (open, _, onCleanup) => {
      if (!open) return
      const page = topPage()
      // Of several things that are open, one press closes only the newest.
      const listener = (event: KeyboardEvent) => {
        if (!isEscape(event) || page !== topPage()) return
        event.stopImmediatePropagation()
        page?.offer('backPress', 'member')
      }
      document.addEventListener('keydown', listener)
      onCleanup(() => document.removeEventListener('keydown', listener))
    },
    { immediate: true, flush: 'sync' },
  )
}

/** While a word is composed, the key means the word. */
const isEscape = ({ key, isComposing, keyCode }: KeyboardEvent) =>
  key === 'Escape' && !isComposing && keyCode !== 229
