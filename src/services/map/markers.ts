import { parseCoordinate } from '@/services/location/coordinates'
import { getViewportInfo } from '@/services/viewport'
import type { MapMarker } from '@/shell/map/marker'

export type { MapMarker }

/** Where the member is. */
export const defaultMarkerId = 999999999
/** Where the member wants to look around. */
export const destinationMarkerId = 999999998

export const locationIcon = '/static/newapp/btn-icon/weizhi@2x.png'
export const localMarkerAvatar = '/static/images/icon_img.png'

/** Side of a person's marker before its name is drawn to it, in pixels of the page. */
export const markerBaseSize = 40

/** Side of a person's picture in pixels of the screen. */
export function markerPixelSize(): number {
  const { pixelRatio = 0 } = getViewportInfo()
  return Math.round(markerBaseSize * Math.min(pixelRatio > 0 ? pixelRatio : 2, 4))
}

/** A pin whose tip stands on the point, through which taps go; none when the record has no position. */
export function buildLocationMarker(
  point: unknown,
  id = defaultMarkerId,
  { width = 16 } = {},
): MapMarker | null {
  const position = parseCoordinate(point)
  return (
    position && {
      ...position,
      id,
      iconPath: locationIcon,
      width,
      height: Math.round((33 * width) / 26),
      anchor: { x: 0.5, y: 1 },
      alpha: 1,
      zIndex: 9999,
    }
  )
}
