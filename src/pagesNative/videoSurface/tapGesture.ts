/**
 * Turns raw touch events into single taps, double taps and vertical swipes. A touch is remembered
 * from its start to its end; a short one that stayed in place becomes a pending tap, which is
 * reported as single after 350 ms unless a second tap on the same key makes it double. Movement, a
 * second finger or a cancelled touch drops what was pending. Each touch event also notes its time,
 * by which click tells a real click from the echo of a touch.
 */
type Direction = 'next' | 'previous'

interface GestureOptions {
  single: (key: string) => void
  double: (key: string) => void
  swipe: (key: string, direction: Direction) => void
}

export interface Point {
  x: number
  y: number
}

interface Touch {
  key: string
  start: Point | undefined
  startedAt: number
  moved: boolean
}

/** Pixels and milliseconds. */
const tremor = 12
const shortestSwipe = 50
const steepness = 1.2
const longestTap = 400
const doubleTap = 350
/** Browsers send a click after each touch. */
const echo = 700

/**
 * When the last finger lifts, touches is empty, so the changed ones are counted instead.
 */
const isMulti = ({ touches, changedTouches }: TouchEvent) =>
  (touches.length ? touches : changedTouches).length > 1

export function pointOf({ changedTouches, touches }: TouchEvent): Point | undefined {
  const touch = changedTouches[0] ?? touches[0]
  return touch && { x: touch.screenX, y: touch.screenY }
}

const hasMoved = (from: Point | undefined, to: Point | undefined) =>
  Boolean(from && to) && Math.hypot(to!.x - from!.x, to!.y - from!.y) > tremor

/**
 * Tells taps, double taps and swipes apart. The key names what is touched: a gesture that begins on one video and
 * ends on another is none.
 */
export function createTapGesture({ single, double, swipe }: GestureOptions) {
  let pending: { key: string; timer: ReturnType<typeof setTimeout> } | undefined
  let touch: Touch | undefined
  let lastTouch = -Infinity

  function forgetTap(): void {
    clearTimeout(pending?.timer)
    pending = undefined
  }

  function reset(): void {
    forgetTap()
    touch = undefined
  }

  function tap(key: string): void {
    // Has to be read before reset, which clears the pending tap.
    const isSecond = pending?.key === key
    reset()
    if (isSecond) return double(key)
    // Runs from the end of the first tap, so the second one must also end within 350 ms to make a
    // double.
    const timer = setTimeout(() => {
      pending = undefined
      single(key)
    }, doubleTap)
    pending = { key, timer }
  }

  function touchStart(key: string, event: TouchEvent): void {
    lastTouch = performance.now()
    if (isMulti(event)) return reset()
    // A tap that waits on another video is given up, not reported.
    if (pending?.key !== key) forgetTap()
    touch = { key, start: pointOf(event), startedAt: performance.now(), moved: false }
  }

  function touchMove(event: TouchEvent): void {
    lastTouch = performance.now()
    if (isMulti(event)) return reset()
    if (!touch || !hasMoved(touch.start, pointOf(event))) return
    // Stays true for the rest of the touch, so a finger that goes 13 pixels away and comes back
    // makes no tap.
    touch.moved = true
    forgetTap()
  }

  function touchEnd(key: string, event: TouchEvent): void {
    lastTouch = performance.now()
    // The second half of the double tap that has brought the video doesn't count.
    if (isMulti(event) || event.defaultPrevented) return reset()
    const ended = touch
    touch = undefined
    if (ended?.key !== key) return
    const end = pointOf(event)
    // The end is measured too, as a touch can end elsewhere without a touchmove before it.
    if (ended.moved || hasMoved(ended.start, end)) {
      // Drops a tap that still waits, so a tap followed by a swipe is heard as the swipe alone.
      reset()
      const direction = directionOf(ended.start, end)
      if (direction) swipe(key, direction)
    } else if (performance.now() - ended.startedAt > longestTap) reset()
    else tap(key)
  }

  return {
    touchStart,
    touchMove,
    touchEnd,
    reset,

    touchCancel(): void {
      lastTouch = performance.now()
      reset()
    },

    /** For mice, and for those who have the page read to them. */
    click(key: string): void {
      // Before the first touch lastTouch is -Infinity, so a mouse click counts from the start.
      if (performance.now() - lastTouch > echo) tap(key)
    },
  }
}

function directionOf(start: Point | undefined, end: Point | undefined): Direction | undefined {
  if (!start || !end) return undefined
  const [across, down] = [Math.abs(end.x - start.x), end.y - start.y]
  const isSwipe = Math.abs(down) >= shortestSwipe && Math.abs(down) > steepness * across
  if (!isSwipe) return undefined
  // Screen coordinates grow downwards: a finger that goes up gives a negative value and asks for
  // the next video.
  return down < 0 ? 'next' : 'previous'
}
