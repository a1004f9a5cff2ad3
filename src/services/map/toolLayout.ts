/** Where round buttons and capsules lie over a map, with the soft shadows behind them. */

export const mapToolShadowImage = '/static/newapp/connect/map-tool-shadow.png'
export const mapSearchShadowImage = '/static/newapp/connect/map-search-shadow.png'
export const mapTopGradientImage = '/static/newapp/connect/map-top-gradient.png'

/** Lengths with their units, for an element's style. */
type Box = Record<'top' | 'left' | 'width' | 'height', string>

interface Area {
  top: number
  left: number
  width: number
  height: number
}

export interface MapTool<Key extends string = string> {
  key: Key
  label: string
  icon: string
}

export interface PlacedTool {
  shadow: Box
  /** The white disc, which takes the taps. */
  background: Box
  image: Box
}

function boxOf({ top, left, width, height }: Area, unit = 'px'): Box {
  const [y, x, w, h] = [top, left, width, height].map((length) => `${length}${unit}`)
  return { top: y!, left: x!, width: w!, height: h! }
}

const squareAt = (top: number, left: number, side: number) =>
  boxOf({ top, left, width: side, height: side })

export function toolButtonBoxes({
  top,
  left,
  size,
  iconSize = size,
}: {
  top: number
  left: number
  size: number
  iconSize?: number
}): PlacedTool {
  const margin = (6 * size) / 38
  const inset = (size - iconSize) / 2
  return {
    shadow: squareAt(top - margin, left - margin, size + 2 * margin),
    background: squareAt(top, left, size),
    image: squareAt(top + inset, left + inset, iconSize),
  }
}

/** The picture of a capsule's shadow is larger than the capsule. */
export function barShadowBox({ top, left, width, height, unit }: Area & { unit?: string }): Box {
  const [beside, above] = [(12 * width) / 160, (12 * height) / 35]
  const area = {
    top: top - above,
    left: left - beside,
    width: width + 2 * beside,
    height: height + 2 * above,
  }
  return boxOf(area, unit)
}

/** The shadow of a capsule that it lies in. */
export const fullBarShadowBox: Readonly<Box> = Object.freeze(
  barShadowBox({ top: 0, left: 0, width: 100, height: 100, unit: '%' }),
)

/**
 * Tools below each other at the right edge. Where the preferred place is too low they move up; where the
 * room is too small, gaps and buttons shrink.
 */
export function layoutToolColumn<Tool extends MapTool>(
  tools: readonly Tool[],
  room: {
    preferredTop: number
    minTop: number
    bottom: number
    rightEdge: number
    size: number
    gap: number
    iconSize: number
  },
): (Tool & PlacedTool)[] {
  const available = Math.max(0, room.bottom - room.minTop)
  const gap = Math.min(room.gap, available / (2 * tools.length - 1))
  const size = Math.min(room.size, (available - gap * (tools.length - 1)) / tools.length)
  const height = size * tools.length + gap * (tools.length - 1)
  const top = Math.max(room.minTop, Math.min(room.preferredTop, room.bottom - height))
  const [left, iconSize] = [room.rightEdge - size, Math.min(room.iconSize, size)]
  return tools.map((tool, index) => ({
    ...tool,
    ...toolButtonBoxes({ top: top + index * (size + gap), left, size, iconSize }),
  }))
}
