import { shallowRef, type ShallowRef } from 'vue'

/** A tile's corner and side within the grid, in pixels. */
interface TilePlace {
  x: number
  y: number
  side: number
}

interface Drag {
  from: number
  /** The tile that would change places with the dragged one. */
  to: number
  /** Where the dragged picture is drawn. */
  x: number
  y: number
}

/**
 * Drags one tile onto another. Points count from the grid's corner; the places are read when a
 * drag begins, since tiles move aside while it lasts.
 */
export function useDragSort(
  placesNow: () => TilePlace[],
  drop: (from: number, to: number) => void,
): {
  drag: Readonly<ShallowRef<Drag | undefined>>
  places: Readonly<ShallowRef<TilePlace[]>>
  start: (index: number, x: number, y: number) => void
  move: (x: number, y: number) => void
  end: () => void
  cancel: () => void
} {
  const drag = shallowRef<Drag>()
  const places = shallowRef<TilePlace[]>([])
  /** From the dragged tile's corner to the finger. */
  let grip = { x: 0, y: 0 }

  function start(index: number, x: number, y: number): void {
    places.value = placesNow()
    const place = places.value[index]!
    grip = { x: x - place.x, y: y - place.y }
    drag.value = { from: index, to: index, x: place.x, y: place.y }
  }

  function move(x: number, y: number): void {
    if (!drag.value) return
    const { from, to } = drag.value
    const below = places.value.findIndex((place) => isWithin(place, x, y))
    drag.value = { from, to: below < 0 ? to : below, x: x - grip.x, y: y - grip.y }
  }

  function end(): void {
    const done = drag.value
    cancel()
    if (done && done.to !== done.from) drop(done.from, done.to)
  }

  function cancel(): void {
    drag.value = undefined
  }

  return { drag, places, start, move, end, cancel }
}

function isWithin({ x, y, side }: TilePlace, pointX: number, pointY: number): boolean {
  return pointX >= x && pointX < x + side && pointY >= y && pointY < y + side
}
