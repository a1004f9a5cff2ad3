/** A picture in a grid: its place in the list, its column and row, and its distance from the corner in pixels. */
export interface MediaTile {
  src: string
  index: number
  absX: number
  absY: number
  x: number
  y: number
}

export function layTiles(images: readonly string[], columns: number, side: number): MediaTile[] {
  return images.map((src, index) => {
    const [absX, absY] = [index % columns, Math.floor(index / columns)]
    return { src, index, absX, absY, x: absX * side, y: absY * side }
  })
}

/** The list with two entries exchanged; unchanged when there is no entry at one of the places. */
export function swapped<T>(list: readonly T[], from: number, to: number): T[] {
  const result = [...list]
  if (from in list && to in list) [result[from], result[to]] = [list[to]!, list[from]!]
  return result
}
