import { toText } from './fields'

/** Names of places, and distances. */

const notProvinces = [
  '北京市', '上海市', '天津市', '重庆市',
  '内蒙古自治区', '广西壮族自治区', '西藏自治区', '宁夏回族自治区', '新疆维吾尔自治区',
  '香港特别行政区', '澳门特别行政区',
]

export function provinceLabel(province: unknown): string {
  const name = toText(province || '')
  if (!name || /(省|市|自治区|特别行政区)$/.test(name)) return name
  return notProvinces.find((label) => label.startsWith(name)) ?? `${name}省`
}

/** The known names of a place, from the largest on. The largest cities are their own province, and are named once. */
export function placeNames(...names: unknown[]): string[] {
  return [...new Set(names.map((name) => toText(name || '')).filter(Boolean))]
}

/** "深圳·南山区" */
export function cityAreaText({ city, area }: { city?: unknown; area?: unknown }): string {
  return [toText(city).replace(/市$/, ''), toText(area)].filter(Boolean).join('·')
}

/** "广东省/深圳市/南山区", as far as it is known. */
export function regionText({ province, city, area }: Omit<Location, 'hometown'>): string {
  return placeNames(province, city, area).join('/')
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
  const distance = Number(toText(kilometres) || NaN)
  if (!Number.isFinite(distance)) return kilometres ? String(kilometres) : ''
  if (distance < 1) return `${(distance * 1000).toFixed(0)}m`
  return `${distance.toFixed(distance < 10 ? 1 : 0)}km`
}
