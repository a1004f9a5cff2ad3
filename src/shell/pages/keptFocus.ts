import { nextTick, watch } from 'vue'
import { isTyping } from '../keyboard'
import type { Page } from './page'
import { topPage } from './stack'

/** Gives a page that comes to light again the focus that it had. A text field would bring its keyboard along. */
export function keepFocus(): void {
  const kept = new WeakMap<Page, Element | null>()
  watch(topPage, async (page, covered) => {
    if (covered) kept.set(covered, isTyping() ? null : document.activeElement)
    await nextTick()
    const isLost = document.activeElement?.matches('body, [inert] *')
    const element = page && kept.get(page)
    if (isLost && element instanceof HTMLElement) element.focus({ preventScroll: true })
  })
}
