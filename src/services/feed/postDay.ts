import { parseDate } from '@/services/values/dates'
import { firstPresent } from '@/services/values/fields'
import type { ContentRecord } from './records'

/** "6" and "5月"; both are empty when nobody knows the day. */
export function dayOf({ created_at }: ContentRecord): { day: string; month: string } {
  const date = parseDate(created_at)
  if (Number.isNaN(date.getTime())) return { day: '', month: '' }
  return { day: String(date.getDate()), month: `${date.getMonth() + 1}月` }
}

/** Where it was written: a place on the map can have a name alone. */
export function placeOf({ locations }: ContentRecord): string {
  return firstPresent(locations?.address, locations?.name) ?? ''
}
