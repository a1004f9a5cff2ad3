import { whenTouchEnds } from './touchEnd'

/** Milliseconds after the last movement until a list rests. */
const settling = 100
/** Browsers round to parts of a pixel. */
const leastShift = 0.5

let isTouched = false

/**
 * Keeps what the reader looks at in its place when something above it grows, comes or goes. Most browsers do so by
 * themselves; that of iPhones doesn't.
 *
 * To scroll from here would end the fling of a thumb. While the reader scrolls, the content is moved by a margin above
 * it instead, which is given back once all is at rest.
 */
export function anchorScrolling(): void {
  const followers = new WeakMap<EventTarget, () => void>()
  const follow = ({ target }: Event) => {
    if (!(target instanceof HTMLElement) || !target.matches('[data-scroller]')) return
    if (!followers.has(target)) followers.set(target, hold(target))
    followers.get(target)!()
  }
  window.addEventListener('scroll', follow, { capture: true, passive: true })
  window.addEventListener('touchstart', noteTouch, { capture: true, passive: true })
}

const letGo = () => (isTouched = false)

function noteTouch(event: TouchEvent): void {
  isTouched = true
  whenTouchEnds(event, letGo)
}

/** Answers with what is to be done whenever it scrolls. */
function hold(scroller: HTMLElement): () => void {
  const margin = document.createElement('div')
  /** Pixels by which the content stands higher than it scrolls. */
  let owed = 0
  let anchor: Element | undefined
  /** Where the anchor stands in the content, and how high that is. */
  let place = 0
  let height = 0
  let rest = 0

  const placeOf = (element: Element) => element.getBoundingClientRect().top + scroller.scrollTop

  function owe(pixels: number): void {
    owed = pixels
    margin.style.height = `${Math.max(0, -owed)}px`
    margin.style.marginBottom = `${Math.min(0, -owed)}px`
  }

  function settle(): void {
    // A hidden page stays as it is.
    if (!scroller.clientHeight) return
    // What moves by itself, such as a carousel, leaves the height as it is.
    const isMoved = scroller.scrollTop > 0 && scroller.scrollHeight !== height
    const shift = isMoved && anchor?.getClientRects().length ? placeOf(anchor) - place : 0
    if (Math.abs(shift) > leastShift) owe(owed + shift)
    // Nobody must look at the space above the content.
    if (!rest || scroller.scrollTop < -owed) giveBack()
    anchor = firstSeen(scroller)
    place = anchor ? placeOf(anchor) : 0
    height = scroller.scrollHeight
  }

  function giveBack(): void {
    if (!owed) return
    // Whoever has come to the beginning wants to see it.
    const top = scroller.scrollTop && scroller.scrollTop + owed
    owe(0)
    scroller.scrollTop = top
  }

  function waitForRest(): void {
    window.clearTimeout(rest)
    rest = window.setTimeout(() => {
      if (isTouched) return waitForRest()
      rest = 0
      settle()
    }, settling)
  }

  const sizes = new ResizeObserver(settle)
  const watchContent = () => [...scroller.children].forEach((child) => child !== margin && sizes.observe(child))
  new MutationObserver(watchContent).observe(scroller, { childList: true })
  scroller.prepend(margin)
  watchContent()

  return () => {
    waitForRest()
    settle()
  }
}

/** The innermost element at the upper edge of what is seen. What doesn't scroll along tells nothing. */
function firstSeen(scroller: Element): Element | undefined {
  const view = scroller.getBoundingClientRect()
  let seen: Element | undefined
  for (let inner: Element | undefined = scroller; inner; ) {
    inner = [...inner.children].find((child) => {
      const { top, bottom, height } = child.getBoundingClientRect()
      return height && bottom > view.top && top < view.bottom && isInFlow(child)
    })
    seen = inner ?? seen
    if (inner && inner.getBoundingClientRect().top >= view.top) break
  }
  return seen
}

const isInFlow = (element: Element) => !/absolute|fixed|sticky/.test(getComputedStyle(element).position)
