import { dayOf } from '@/services/feed/postDay'
import type { ContentRecord } from '@/services/feed/records'
import { presetImageUrl, videoSnapshotUrl } from '@/services/media/imageUrls'
import { entriesOf, firstPresent, toNumber, type Id } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { OrganizationKind } from './detail'
import { firstImageUrl } from './pictures'

/** What an organisation writes about itself. */
export interface OrganizationNewsItem {
  id: Id
  day: string
  month: string
  html: string
  text: string
  cover: string
  originalCover: string
  hasCover: boolean
  isTop: boolean
  raw: ContentRecord
}

function normalizeNews(kind: OrganizationKind, record: ContentRecord): OrganizationNewsItem {
  const { day, month } = dayOf({ created_at: firstPresent(record.created_at, record.time) })
  const html = firstPresent(record.content, record.desc) ?? ''
  const originalCover = firstImageUrl(...entriesOf(record.imgs))
  const [video] = entriesOf(record.videos)
  const videoUrl = firstPresent(video?.url, video?.src) ?? ''
  return {
    id: record.id ?? '',
    day: day || '--',
    month,
    html,
    text: htmlToPlainText(html),
    cover: originalCover
      ? presetImageUrl(originalCover, `${kind}News`)
      : videoSnapshotUrl(videoUrl, { width: 124, height: 124 }),
    originalCover,
    hasCover: Boolean(originalCover || videoUrl),
    isTop: toNumber(record.is_top) === 1,
    raw: record,
  }
}

export const normalizeCommerceNews = (record: ContentRecord = {}) => normalizeNews('commerce', record)
export const normalizeBranchNews = (record: ContentRecord = {}) => normalizeNews('branch', record)
