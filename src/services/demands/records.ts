import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { isOwnContent } from '@/services/feed/detail'
import { isLikedBy } from '@/services/feed/reactions'
import type { ContentRecord, DemandFacts } from '@/services/feed/records'
import type { RegionRecord } from '@/services/people/records'
import { firstPresent, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'

/** A demand as the server sends it. Some have what stands in `businesses` and `locations` at the top. */
export type DemandRecord = ContentRecord & DemandFacts & RegionRecord & Fields<{ user_like: Numeric }>

/** The trade and the region of a demand, as forms and filters hold them. */
export interface DemandScope {
  industry: string
  industry_id: Id
  province: string
  province_id: Id
  city: string
  city_id: Id
  area: string
  area_id: Id
}

/** What a member fills in to publish a demand, and what is sent. */
export interface DemandForm extends DemandScope {
  tag_ids: Id[]
  contacts: string
  contact_number: string
  title: string
  /** Addresses of pictures, in the member's order. */
  imgs: string[]
  content: string
}

/** A demand as its pages show it. */
export interface DemandItem extends FeedCard {
  /** "深圳市·南山区" */
  locationWithArea: string
  isOwn: boolean
  canShare: boolean
}

/** The type of the platform's accounts whose demands stay in the app. */
const keptInside = 4

/** `memberId` is the signed-in member's; empty for a guest. */
export function normalizeDemand(record: DemandRecord = {}, memberId = ''): DemandItem {
  const { city, area } = record.locations ?? {}
  const lists = { imgs: toArray(record.imgs), tags: toArray(record.tags) } as ContentRecord
  return {
    ...toFeedCard({ ...record, ...lists }, 'businesses'),
    locationWithArea: [city, area].filter(Boolean).join('·'),
    liked:
      [record.is_user_like, record.user_like].some((flag) => Number(flag) === 1) ||
      isLikedBy(record.content_like_data, memberId),
    isOwn: isOwnContent(record, memberId),
    canShare: Number(record.operate_user?.type) !== keptInside,
  }
}

/** A list may come as JSON, or as its only entry. */
export function toArray(value: unknown): unknown[] {
  if (Array.isArray(value)) return value
  if (typeof value !== 'string' || !value.trim().startsWith('[')) {
    return value && ['string', 'object'].includes(typeof value) ? [value] : []
  }
  try {
    return JSON.parse(value) as unknown[]
  } catch {
    return []
  }
}

/** "2024年05月06日 07:08"; a text that is no date stays as it is. */
export function formatDemandDate(value: unknown): string {
  const text = toText(firstPresent(value)).replace('T', ' ')
  const [, year, month, day, time = ''] = /^(\d{4})-(\d\d)-(\d\d)(?: (\d\d:\d\d))?/.exec(text) ?? []
  return year ? `${year}年${month}月${day}日 ${time}`.trim() : text
}
