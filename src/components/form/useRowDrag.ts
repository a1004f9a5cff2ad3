import { computed, onScopeDispose, shallowRef } from 'vue'
import { createEdgeScroll } from '@/shell/edgeScroll'

/** Milliseconds after which a resting finger takes hold of a row. */
const patience = 280
/** Pixels that a resting finger may tremble. */
const tremble = 8

type Finger = Pick<PointerEvent, 'pointerId' | 'clientX' | 'clientY'>

interface Drag {
  from: number
  /** Pixels from the top of the list to the dragged row. */
  offset: number
}

interface RowDragOptions {
  rowHeight: () => number
  count: () => number
  isDisabled: () => boolean
  /** What the rows scroll in. */
  area: () => Element | null | undefined
  drop: (from: number, to: number) => void
  /** A drag has begun or ended. */
  change: (isDragging: boolean) => void
}

/** One finger takes a row of equal ones to another place; the rows between make room. */
export function useRowDrag({ rowHeight, count, isDisabled, area, drop, change }: RowDragOptions) {
  const drag = shallowRef<Drag>()
  /** The row that was let go last, and how far from its place. */
  const landing = shallowRef<{ place: number; distance: number }>()
  const target = computed(() => (drag.value ? Math.round(drag.value.offset / rowHeight()) : -1))
  const edgeScroll = createEdgeScroll(follow)
  let finger: Finger | undefined
  let start = { y: 0, scrolled: 0 }
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Takes hold of a row after a while, as the finger may be about to scroll. */
  function press(index: number, { pointerId, clientX, clientY }: Finger, wait = patience): void {
    if (isDisabled() || drag.value) return
    release()
    finger = { pointerId, clientX, clientY }
    if (wait) timer = setTimeout(begin, wait, index)
    else begin(index)
  }

  function begin(index: number): void {
    if (isDisabled() || !finger) return release()
    start = { y: finger.clientY, scrolled: area()?.scrollTop ?? 0 }
    landing.value = undefined
    drag.value = { from: index, offset: index * rowHeight() }
    change(true)
  }

  function move({ pointerId, clientX, clientY }: Finger): void {
    if (pointerId !== finger?.pointerId) return
    if (!drag.value) {
      const distance = Math.max(Math.abs(clientX - finger.clientX), Math.abs(clientY - finger.clientY))
      if (distance > tremble) release()
      return
    }
    finger = { pointerId, clientX, clientY }
    follow()
    const scrolled = area()
    if (scrolled) edgeScroll.hold(scrolled, clientY, start.y)
  }

  /** The list may have moved below the finger. */
  function follow(): void {
    if (!drag.value || !finger) return
    const { from } = drag.value
    const scrolled = (area()?.scrollTop ?? 0) - start.scrolled
    const offset = from * rowHeight() + finger.clientY - start.y + scrolled
    drag.value = { from, offset: Math.max(0, Math.min(offset, (count() - 1) * rowHeight())) }
  }

  function end({ pointerId }: Pick<Finger, 'pointerId'>, isCancelled = false): void {
    if (pointerId !== finger?.pointerId) return
    const [done, to] = [drag.value, target.value]
    release()
    if (!done) return
    const place = isCancelled || isDisabled() ? done.from : to
    if (place !== done.from) drop(done.from, place)
    landing.value = { place, distance: done.offset - place * rowHeight() }
    drag.value = undefined
    change(false)
  }

  function release(): void {
    clearTimeout(timer)
    edgeScroll.release()
    finger = undefined
  }
  onScopeDispose(release)

  /** Where a row stands while another is dragged. */
  function placeOf(index: number): number {
    if (!drag.value) return index
    const [{ from }, to] = [drag.value, target.value]
    if (index === from) return to
    if (index > from && index <= to) return index - 1
    return index < from && index >= to ? index + 1 : index
  }

  return { drag, landing, press, move, end, placeOf }
}
