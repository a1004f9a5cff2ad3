import { toText } from './fields'

/** Names of places, and distances. */

const municipalities = ['北京', '上海', '天津', '重庆']

export function provinceLabel(province: unknown): string {
  const name = toText(province || '')
  if (!name || /(省|市|自治区|特别行政区)$/.test(name)) return name
  return name + (municipalities.includes(name) ? '市' : '省')
}

/** "深圳·南山区" */
export function cityAreaText({ city, area }: { city?: unknown; area?: unknown }): string {
  return [toText(city).replace(/市$/, ''), toText(area)].filter(Boolean).join('·')
}

/** "广东省/深圳市/南山区", as far as it is known. */
export function regionText({ province, city, area }: Omit<Location, 'hometown'>): string {
  return [province, city, area].filter(Boolean).join('/')
}

interface Location {
  city?: unknown
  area?: unknown
  hometown?: unknown
  province?: unknown
}

/** City and area in one word, else the home town without its province. */
export function locationText({ city, area, hometown, province }: Location): string {
  const place = toText(city).trim() + toText(area).trim()
  if (place) return place
  const home = toText(hometown).trim()
  const prefix = toText(province).trim()
  return home.startsWith(prefix) ? home.slice(prefix.length) : home
}

/** A distance in kilometres as the member reads it; a text that is no number stays as it is. */
export function distanceText(kilometres: unknown): string {
  const distance = Number(kilometres)
  if (!Number.isFinite(distance)) return kilometres ? String(kilometres) : ''
  if (distance < 1) return `${(distance * 1000).toFixed(0)}m`
  return `${distance.toFixed(distance < 10 ? 1 : 0)}km`
}
