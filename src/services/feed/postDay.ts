import { formatServerDate, parseDate } from '@/services/values/dates'
import { firstPresent } from '@/services/values/fields'
import type { ContentRecord } from './records'

/** "6" and "5月"; both are empty when nobody knows the day. */
export function dayOf({ created_at }: ContentRecord): { day: string; month: string } {
  const [, month, day] = formatServerDate(parseDate(created_at)).split('-').map(Number)
  return day ? { day: String(day), month: `${month}月` } : { day: '', month: '' }
}

/** Where it was written: a place on the map can have a name alone. */
export function placeOf({ locations }: ContentRecord): string {
  return firstPresent(locations?.address, locations?.name) ?? ''
}
