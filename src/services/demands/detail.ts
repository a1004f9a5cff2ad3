import type { FeedCard } from '@/services/feed/cards'
import { normalizeContentDetail, type ContentDetail } from '@/services/feed/detail'
import { firstPresent } from '@/services/values/fields'
import { formatDemandDate, normalizeDemand, type DemandRecord } from './records'

/** A demand as the page shows it that is about this one alone. */
export interface DemandDetail extends ContentDetail, Pick<FeedCard, 'business' | 'tags'> {
  /** With its author. */
  isFriends: boolean
}

/** `memberId` is the signed-in member's; empty for a guest. */
export function normalizeDemandDetail(record: DemandRecord = {}, memberId = ''): DemandDetail {
  const { business, tags, title, liked, hometown, originalImages: imgs } = normalizeDemand(record, memberId)
  const post = normalizeContentDetail({ ...record, imgs }, memberId)
  return {
    ...post,
    type: 'businesses',
    author: { ...post.author, hometown },
    business,
    tags,
    title,
    liked,
    time: formatDemandDate(firstPresent(record.created_at, record.time)),
    isFriends: Number(record.is_friends) === 1,
  }
}
