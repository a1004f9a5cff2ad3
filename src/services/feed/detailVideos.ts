import { presetImageUrl, videoSnapshotUrl } from '@/services/media/imageUrls'
import { mediaUrlOf } from '@/services/media/records'
import { entriesOf, firstPresent, toNumber } from '@/services/values/fields'
import { firstMediaUrl } from './detailParts'
import type { VideoRecord } from './records'

export interface DetailVideo {
  url: string
  poster: string
  playPoster: string
  vertical: boolean
  width: number
  height: number
}

export function normalizeDetailVideos(videos: (VideoRecord | string)[] | null | undefined): DetailVideo[] {
  return entriesOf(videos).map(normalizeDetailVideo).filter(({ url }) => url)
}

export function normalizeDetailVideo(value: VideoRecord | string): DetailVideo {
  const video: VideoRecord = typeof value === 'string' ? { url: value } : value
  const url = mediaUrlOf(firstPresent(video.url, video.src, video.path))
  const cover = presetImageUrl(firstMediaUrl(video.cover, video.poster, video.img), 'detailMedia')
  return {
    url,
    poster: cover || videoSnapshotUrl(url, { allowRemote: true }),
    playPoster: cover || videoSnapshotUrl(url, { height: 0, allowRemote: true }),
    vertical: Number(video.is_vertical) === 1,
    width: toNumber(video.width),
    height: toNumber(video.height),
  }
}
