/** Pixels from an edge within which a held finger scrolls. */
const reach = 72
/** Pixels a millisecond, right at the edge. */
const topSpeed = 0.9

/**
 * Scrolls an area for as long as something is dragged near its upper or lower edge, the faster the nearer. `moved`
 * follows each step.
 */
export function createEdgeScroll(moved: () => void) {
  let area: Element | undefined
  let speed = 0
  let frame = 0
  let lastTime: number | undefined

  function step(time: number): void {
    const before = area!.scrollTop
    area!.scrollTop += speed * (time - (lastTime ?? time))
    if (area!.scrollTop !== before) moved()
    lastTime = time
    frame = speed ? requestAnimationFrame(step) : 0
  }

  /** `from` is where the finger began: one that has taken hold near an edge is not yet on its way there. */
  function hold(scrolled: Element, y: number, from: number): void {
    area = scrolled
    const { top, bottom } = scrolled.getBoundingClientRect()
    const depth = y < from ? Math.min(y - top - reach, 0) : Math.max(y - bottom + reach, 0)
    speed = (Math.max(-reach, Math.min(depth, reach)) / reach) * topSpeed
    if (!speed || frame) return
    lastTime = undefined
    frame = requestAnimationFrame(step)
  }

  function release(): void {
    cancelAnimationFrame(frame)
    frame = speed = 0
  }

  return { hold, release }
}
