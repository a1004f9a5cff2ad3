import { firstPresent, toNumber } from '@/services/values/fields'
import { authorOf } from './authors'
import { normalizeContentDetail, type ContentDetail } from './detail'
import type { ContentRecord } from './records'
import type { StripVideo } from './videoStrip'

/** A post whose first video fills the screen. */
export interface VideoFeedItem extends ContentDetail {
  url: string
  poster: string
  /** The server's record. */
  raw: ContentRecord
  /** Seconds, as far as the player has told. */
  position: number
  duration: number
}

type VideoSource = ContentRecord | Partial<StripVideo>

/** Nothing for a post without a video. `viewerId` is the signed-in member's; empty for a guest. */
export function normalizeFeedVideo(source: VideoSource, viewerId = ''): VideoFeedItem | undefined {
  const raw = recordOf(source)
  const detail = normalizeContentDetail(raw, viewerId)
  const [video] = detail.videos
  if (firstPresent(source.id) === undefined || !video) return undefined
  return { ...detail, url: video.url, poster: video.poster, raw, position: 0, duration: 0 }
}

/** A video of a strip may come without its record. */
function recordOf(source: VideoSource): ContentRecord {
  if ('raw' in source && source.raw) return source.raw
  if (!('url' in source) || !source.url) return source as ContentRecord
  const { url, poster, type, author, avatar, ...rest } = source
  return { ...rest, data_type: type, user: { name: author, icon: avatar }, videos: [{ url, cover: poster }] }
}

/** What the server says of a post now, written into the item that shows it. */
export function renewFeedVideo(item: VideoFeedItem, raw: ContentRecord, viewerId: string): void {
  const { liked, likeCount, commentCount, isOwn } = normalizeContentDetail(raw, viewerId)
  Object.assign(item, { raw, viewerId, liked, likeCount, commentCount, isOwn })
}

/** An organisation stands beside its videos, whatever kind of post they came with. */
export const authorOfVideo = (raw: ContentRecord) => authorOf(raw, 'dynamic')

/** Posts of organisations can be neither liked nor commented on among the videos. */
export const isOrdinary = ({ raw }: VideoFeedItem): boolean =>
  !toNumber(raw.branch_id) && !toNumber(raw.commerce_club_id)
