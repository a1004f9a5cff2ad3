/*
 * Checks anchorScrolling without a real layout: the mocked rectangles follow from scrollTop, the
 * pixels above the row, and the height and margin of the spacer that hold() puts first. growBy
 * changes those pixels and then calls the observer's callback, as a resize would. Fake timers
 * decide when the list comes to rest and scrollTop takes over what the margin held.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { anchorScrolling } from './scrollAnchoring'

/** Pixels above the row that is read. */
let above = 0
let scroller: HTMLElement
let grow = () => {}

const margin = () => parseFloat((scroller.firstElementChild as HTMLElement).style.marginBottom)
const room = () => parseFloat((scroller.firstElementChild as HTMLElement).style.height)
/** Where the reader sees the row. */
const seenAt = () => scroller.querySelector('li')!.getBoundingClientRect().top

function scrollTo(top: number): void {
  scroller.scrollTop = top
  scroller.dispatchEvent(new Event('scroll'))
}

function growBy(pixels: number): void {
  above += pixels
  grow()
}

beforeAll(anchorScrolling)
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe = () => {}
      constructor(tell: () => void) {
        grow = tell
      }
    },
  )
  above = 1000
  document.body.innerHTML = '<div data-scroller><ul><li></li></ul></div>'
  scroller = document.querySelector('[data-scroller]')!
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(500)
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockImplementation(() => above + 2000)
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([new DOMRect()] as unknown as DOMRectList)
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
    if (this === scroller) return new DOMRect(0, 0, 300, 500)
    const start = (room() || 0) + (margin() || 0) - scroller.scrollTop
    if (this.tagName === 'UL') return new DOMRect(0, start, 300, above + 2000)
    return this.tagName === 'LI' ? new DOMRect(0, start + above, 300, 100) : new DOMRect()
  })
})
afterEach(() => vi.useRealTimers())

it('scrolls along at once while all is at rest', () => {
  scrollTo(900)
  vi.runAllTimers()
  growBy(70)
  expect([seenAt(), scroller.scrollTop]).toEqual([100, 970])
  growBy(-50)
  expect([seenAt(), scroller.scrollTop]).toEqual([100, 920])
})

it('never scrolls while the reader does', () => {
  const row = scroller.querySelector('li')!
  row.dispatchEvent(new Event('touchstart', { bubbles: true }))
  scrollTo(900)
  growBy(70)
  scrollTo(850)
  growBy(30)
  vi.advanceTimersByTime(1000)
  // The margin is -100 by now: 1100 - 100 - 850 = 150. The rest timer starts anew while the finger
  // is down, so scrollTop takes over the 100 only after touchend.
  expect([seenAt(), scroller.scrollTop]).toEqual([150, 850])

  row.dispatchEvent(new Event('touchend'))
  vi.runAllTimers()
  expect([seenAt(), scroller.scrollTop, margin()]).toEqual([150, 950, 0])
})

it('shows no gap above the content', () => {
  scrollTo(900)
  growBy(-300)
  expect([seenAt(), scroller.scrollTop]).toEqual([100, 900])
  // The spacer is 300 high, so 50 pixels of it would show. It is given back at once: scrollTop
  // becomes 250 - 300 = -50, and the row stays at 700 + 50 = 750.
  scrollTo(250)
  expect([seenAt(), room()]).toEqual([750, 0])
})

it('stays at the beginning once the reader is there', () => {
  scrollTo(900)
  growBy(70)
  // 70 pixels are still owed, but giveBack leaves a scrollTop of 0 alone when it clears the
  // margin.
  scrollTo(0)
  vi.runAllTimers()
  expect([scroller.scrollTop, margin()]).toEqual([0, 0])
})

it('lets new things be seen at the beginning', () => {
  scrollTo(0)
  vi.runAllTimers()
  growBy(70)
  expect(scroller.scrollTop).toBe(0)
})
