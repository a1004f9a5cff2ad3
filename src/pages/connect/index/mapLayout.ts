import { layoutToolColumn, type MapTool, type PlacedTool } from '@/services/map/toolLayout'
import { computeRpxRatio } from '@/services/viewport'

export type ToolKey = 'zoomIn' | 'zoomOut' | 'fullMap'

interface ConnectLayout {
  /** The panel begins where the map ends. */
  panelTop: number
  /** The map reaches a little below the panel's round corners. */
  mapHeight: number
  tools: (MapTool<ToolKey> & PlacedTool)[]
}

const icons = '/static/newapp/connect'

const toolsFor = (isFull: boolean): MapTool<ToolKey>[] => [
  { key: 'zoomIn', label: '放大地图', icon: `${icons}/add.png` },
  { key: 'zoomOut', label: '缩小地图', icon: `${icons}/sub.png` },
  isFull
    ? { key: 'fullMap', label: '收起全屏地图', icon: `${icons}/map-small.png` }
    : { key: 'fullMap', label: '全屏地图', icon: `${icons}/map-big@2x.png` },
]

/** How map and panel share a page of that size, below a navigation bar that ends at `barBottom`; in pixels. */
export function layoutConnectMap(
  { width, height }: { width: number; height: number },
  barBottom: number,
  isFull: boolean,
): ConnectLayout {
  const unit = computeRpxRatio(width)
  const wanted = width > 500 ? 0.55 * height : 790 * unit
  const panel = Math.min(620 * unit, 0.45 * height)
  const panelTop = isFull ? height : Math.floor(Math.min(wanted, Math.max(0, height - panel)))
  return {
    panelTop,
    mapHeight: isFull ? height : panelTop + Math.ceil(40 * unit),
    tools: layoutToolColumn(toolsFor(isFull), {
      preferredTop: 345 * unit,
      minTop: barBottom + 92 * unit,
      bottom: panelTop - 16 * unit,
      rightEdge: width - 28 * unit,
      size: 76 * unit,
      gap: 10 * unit,
      iconSize: 36 * unit,
    }),
  }
}
