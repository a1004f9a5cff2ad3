import { presetImageUrl, sanitizeMediaUrl, videoSnapshotUrl } from '@/services/media/imageUrls'
import { mediaList } from '@/services/media/records'
import { entriesOf, firstPresent, toNumber } from '@/services/values/fields'
import type { ContentRecord, VideoRecord } from './records'

/** Pictures and videos of the feed. */

export interface FeedVideo {
  url: string
  poster: string
  playPoster: string
  width: number
  height: number
  vertical: boolean
  /** Seconds. */
  duration: number
}

export function toVideo(record: VideoRecord): FeedVideo {
  const url = sanitizeMediaUrl(firstPresent(record.url, record.src, record.path))
  return {
    url,
    poster: videoSnapshotUrl(url, { allowRemote: true }),
    playPoster: videoSnapshotUrl(url, { height: 0, allowRemote: true }),
    width: toNumber(record.width),
    height: toNumber(record.height),
    vertical: Number(record.is_vertical) === 1,
    duration: toNumber(record.time),
  }
}

export interface FeedMedia {
  images: string[]
  originalImages: string[]
  videos: FeedVideo[]
}

export function feedMedia({ imgs, videos }: ContentRecord): FeedMedia {
  const originalImages = mediaList(imgs)
  const preset = originalImages.length > 1 ? 'feedGrid' : 'feedSingle'
  return {
    images: originalImages.map((url) => presetImageUrl(url, preset)),
    originalImages,
    videos: entriesOf(videos).map(toVideo).filter(({ url }) => url),
  }
}
