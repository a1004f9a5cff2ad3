/** How much of what is seen a key moves on. */
const steps: Record<string, number> = {
  ArrowDown: 0.1,
  ArrowUp: -0.1,
  PageDown: 0.9,
  PageUp: -0.9,
  ' ': 0.9,
  End: 1e6,
  Home: -1e6,
}

/**
 * Browsers scroll what is around the focus. A new page has it at its heading, a tab at its button, and both stand
 * outside of what scrolls: there the keys move what lies in the lower half of the page, as lists do below a map.
 */
export const scrollByKeys = () => document.addEventListener('keydown', scrollByKey)

function scrollByKey(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey } = event
  const focused = event.target as Element
  const step = steps[key]
  if (!step || ctrlKey || metaKey || altKey || event.defaultPrevented) return
  // A space presses buttons.
  if (!focused.matches(key === ' ' ? 'body, .page-host, h1' : 'body, .page-host, h1, button')) return
  if (focused.closest('[role=dialog]') || scrollerAround(focused)) return
  const list = scrollerAround(document.elementFromPoint(window.innerWidth / 2, window.innerHeight * 0.75))
  if (!list) return
  event.preventDefault()
  const top = step * list.clientHeight * (key === ' ' && shiftKey ? -1 : 1)
  list.scrollBy({ top, behavior: event.repeat ? 'auto' : 'smooth' })
}

function scrollerAround(element: Element | null): Element | null {
  while (element && !isScroller(element)) element = element.parentElement
  return element
}

const isScroller = (element: Element) =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY)
