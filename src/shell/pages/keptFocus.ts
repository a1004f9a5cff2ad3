import { watch } from 'vue'
import { isTyping } from '../keyboard'
import { returnFocus } from '../returnFocus'
import type { Page } from './page'
import { topPage, whenPagesSettled } from './stack'

/**
 * A new page takes the focus to its heading, so that it is read out; one that comes to light again gets back what had
 * it there. A text field would bring its keyboard along.
 */
export function keepFocus(): void {
  const kept = new WeakMap<Page, () => void>()
  watch(topPage, async (page, covered) => {
    // Browsers read out the first page by themselves.
    if (!covered) return
    kept.set(covered, returnFocus(isTyping() ? null : document.activeElement))
    // By then the page can have focused a field of its own.
    await whenPagesSettled()
    const isLost = document.activeElement?.matches('body, [inert], [inert] *')
    if (!isLost || !page || page !== topPage()) return
    const giveFocus = kept.get(page) ?? returnFocus(beginOfPage())
    giveFocus()
  })
}

function beginOfPage(): HTMLElement | null {
  const host = document.querySelector<HTMLElement>('.page-host:not([inert])')
  const begin = host?.querySelector('h1') ?? host
  begin?.setAttribute('tabindex', '-1')
  return begin
}
