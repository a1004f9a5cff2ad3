import { toActivityItem, type ActivityItem, type ActivityRecord } from '@/services/activities/records'
import type { Fields } from '@/services/values/fields'
import { placeNames } from '@/services/values/places'

type NewsRecord = ActivityRecord &
  Fields<{
    /** When it was announced, in words. */
    time: string
  }>

export type NewsItem = ActivityItem<NewsRecord>

/** The platform arranges activities all over the country: their address begins with the province. */
export function toNewsItem(record: NewsRecord): NewsItem {
  const { province, city, area, address } = record.locations ?? {}
  return {
    ...toActivityItem(record),
    displayAddress: placeNames(province, city, area, address).join(''),
  }
}
