/** What stood at a point p of the layer stands at scale · p + (x, y) now. */
export interface Shift {
  x: number
  y: number
  scale: number
}

interface Options {
  /** How much smaller and larger the layer may still become. */
  limits: () => readonly [smallest: number, largest: number]
  /** Draws the layer's content where it was moved to; the layer itself lies at its place again. */
  settle: (shift: Shift) => void
  /** The last finger has left. It was a tap if a single one had stayed where it was all the time. */
  release: (isTap: boolean) => void
}

interface Point {
  x: number
  y: number
}

/** Up to so many pixels, a finger means a tap. */
const slip = 8

const unmoved: Shift = { x: 0, y: 0, scale: 1 }

/**
 * Lets one finger drag and two fingers pinch a layer that is larger than the area it is seen in. The phone moves the
 * finished picture, which is smooth however much is on it; it is drawn anew when the fingers lift or its edge shows.
 */
export function followFingers(area: HTMLElement, layer: HTMLElement, { limits, settle, release }: Options): void {
  const fingers = new Map<number, Point>()
  let start: Point = { x: 0, y: 0 }
  let isMoving = false
  let shift = unmoved
  /** Where both lie on the screen, measured once for each touch. */
  let seen = area.getBoundingClientRect()
  let whole = layer.getBoundingClientRect()

  const pointOf = ({ clientX, clientY }: PointerEvent): Point => ({
    x: clientX - whole.left,
    y: clientY - whole.top,
  })

  function rest(): void {
    if (shift === unmoved) return
    settle(shift)
    shift = unmoved
    layer.style.transform = ''
  }

  function move(before: Point[], now: Point[]): void {
    const [from, to] = [middleOf(before), middleOf(now)]
    const [smallest, largest] = limits()
    const wanted = (shift.scale * spreadOf(now)) / spreadOf(before)
    const scale = Math.min(largest, Math.max(smallest, wanted))
    const factor = scale / shift.scale
    shift = { x: to.x - factor * (from.x - shift.x), y: to.y - factor * (from.y - shift.y), scale }
    layer.style.transform = `translate(${shift.x}px, ${shift.y}px) scale(${scale})`
    if (!isCovered(seen, whole, shift)) rest()
  }

  area.addEventListener('pointerdown', (event) => {
    if (!fingers.size) {
      seen = area.getBoundingClientRect()
      whole = layer.getBoundingClientRect()
    }
    fingers.set(event.pointerId, pointOf(event))
    start = pointOf(event)
    if (fingers.size > 1) isMoving = true
  })
  area.addEventListener('pointermove', (event) => {
    if (!fingers.has(event.pointerId)) return
    const before = [...fingers.values()]
    const point = pointOf(event)
    isMoving ||= distance(start, point) > slip
    fingers.set(event.pointerId, point)
    if (isMoving) move(before, [...fingers.values()])
  })
  for (const end of ['pointerup', 'pointercancel', 'pointerleave'] as const) {
    area.addEventListener(end, (event) => {
      if (!fingers.delete(event.pointerId) || fingers.size) return
      const isTap = end === 'pointerup' && !isMoving && distance(start, pointOf(event)) <= slip
      isMoving = false
      rest()
      release(isTap)
    })
  }
}

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y)

const middleOf = (points: Point[]): Point => ({
  x: points.reduce((sum, { x }) => sum + x, 0) / points.length,
  y: points.reduce((sum, { y }) => sum + y, 0) / points.length,
})

const spreadOf = ([one, other]: Point[]): number => (one && other && distance(one, other)) || 1

/** Whether the moved layer still fills the area. */
function isCovered(seen: DOMRect, whole: DOMRect, { x, y, scale }: Shift): boolean {
  const [left, top] = [whole.left + x, whole.top + y]
  return (
    left <= seen.left &&
    top <= seen.top &&
    left + whole.width * scale >= seen.right &&
    top + whole.height * scale >= seen.bottom
  )
}
