import type { DivIcon, Marker } from 'leaflet'
import { showableUrl } from '../files'
import type { MapPoint } from './coordinates'

export interface MapLabel {
  content: string
  color?: string
  fontSize?: number
  bgColor?: string
  borderRadius?: number
  padding?: number
}

export interface MapMarker extends MapPoint {
  id: number
  /** What can be tapped, for those who cannot see the picture. A mere sign has none: taps go through it. */
  title?: string
  iconPath: string
  /** In pixels of the page. */
  width: number
  height: number
  alpha?: number
  /** The share of the picture that stands on the point; its bottom centre when left out. */
  anchor?: { x: number; y: number }
  zIndex?: number
  label?: MapLabel
  /** A name at the foot of the picture, in pixels; it goes while other markers cover a part of it. */
  name?: { width: number; height: number }
}

/** What a marker looks like, so that markers of the same look are left alone. */
export function lookOf({ iconPath, width, height, anchor, label }: MapMarker): string {
  return JSON.stringify([iconPath, width, height, anchor, label])
}

/** The picture with its name below. */
export function iconOf(
  { DivIcon: Icon }: { DivIcon: new (options: object) => DivIcon },
  { iconPath, width, height, anchor = { x: 0.5, y: 1 }, label }: MapMarker,
): DivIcon {
  const html = document.createElement('div')
  html.append(pictureOf(iconPath))
  if (label?.content) html.append(labelOf(label))
  return new Icon({
    html,
    className: 'map-marker',
    iconSize: [width, height],
    iconAnchor: [width * anchor.x, height * anchor.y],
  })
}

function pictureOf(path: string): HTMLImageElement {
  const picture = new Image()
  picture.alt = ''
  picture.draggable = false
  const url = showableUrl(path)
  if (typeof url === 'string') picture.src = url
  else void url.then((address) => (picture.src = address))
  return picture
}

function labelOf(label: MapLabel): HTMLElement {
  const element = document.createElement('span')
  element.textContent = label.content
  Object.assign(element.style, {
    color: label.color,
    fontSize: `${label.fontSize ?? 12}px`,
    backgroundColor: label.bgColor,
    borderRadius: `${label.borderRadius ?? 0}px`,
    padding: `${label.padding ?? 0}px`,
  })
  return element
}

/** The part of a marker that changes without a new picture. */
export function place(marker: Marker, { alpha = 1, zIndex = 0, title }: MapMarker): void {
  marker.setOpacity(alpha).setZIndexOffset(zIndex)
  const element = marker.getElement()
  if (!element || !title) return
  element.setAttribute('aria-label', title)
  // Whoever is on a map stands in the list beside it too, and the Tab key has to come there.
  element.tabIndex = -1
}

/** Cuts the picture to face and name, or to the face alone, so that whoever is behind it can be tapped beside it. */
export function showName(marker: Marker, { height, name }: MapMarker, isShown: boolean): void {
  const picture = marker.getElement()?.querySelector('img')
  if (!picture || !name) return
  const side = height - name.height
  const [left, right] = [`calc(50% - ${side / 2}px)`, `calc(50% + ${side / 2}px)`]
  const foot = `100% ${side}px, 100% 100%, 0 100%, 0 ${side}px`
  picture.style.clipPath = isShown
    ? `polygon(${left} 0, ${right} 0, ${right} ${side}px, ${foot}, ${left} ${side}px)`
    : `circle(${side / 2}px at 50% ${side / 2}px)`
}
