import type { MapLabel, MapMarker } from './marker'

interface PlacedMarker {
  source: MapMarker
  /** Where it stands on the screen, in pixels from any common point. */
  x: number
  y: number
}

interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

const overlap = (one: Box, other: Box) =>
  one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom

/**
 * The ids of markers whose names would be read only in part, since other faces or names lie over them. Further
 * south is further in front, and of those on one point the last takes the taps.
 */
export function coveredNames(markers: readonly PlacedMarker[]): Set<number> {
  const heightOf = ({ source, y }: PlacedMarker) => Math.round(y) + (source.zIndex ?? 0)
  const fromFront = markers.toReversed().toSorted((one, other) => heightOf(other) - heightOf(one))
  const taken: Box[] = []
  const covered = new Set<number>()
  for (const marker of fromFront) {
    const name = nameBox(marker)
    if (name && taken.some((box) => overlap(box, name))) covered.add(marker.source.id)
    else if (name) taken.push(name)
    taken.push(pictureBox(marker))
  }
  return covered
}

function pictureBox({ source, x, y }: PlacedMarker): Box {
  const { width, height, anchor = { x: 0.5, y: 1 }, name } = source
  const [middle, top] = [x + width * (0.5 - anchor.x), y - height * anchor.y]
  const side = height - (name?.height ?? 0)
  // A face is round: its corners cover nothing.
  const half = name ? 0.4 * side : width / 2
  return { left: middle - half, right: middle + half, top, bottom: top + side }
}

/** The name in the picture, or the label below it. */
function nameBox(marker: PlacedMarker): Box | undefined {
  const size = marker.source.name ?? labelSize(marker.source.label)
  if (!size) return undefined
  const { left, right, bottom: top } = pictureBox(marker)
  const [middle, half] = [(left + right) / 2, size.width / 2]
  return { left: middle - half, right: middle + half, top, bottom: top + size.height }
}

function labelSize(label?: MapLabel): MapMarker['name'] {
  if (!label) return undefined
  const { content, fontSize = 12, padding = 0 } = label
  return { width: content.length * fontSize + 2 * padding, height: fontSize + 2 * padding }
}
