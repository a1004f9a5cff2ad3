/*
 * Uploads a picked video in one piece and builds the record that plays it; the cover is an address
 * derived from the video's own, so no picture is uploaded.
 */
import { videoSnapshotUrl } from '@/services/media/imageUrls'
import type { PickedVideo } from '@/services/mediaPicker'
import type { Id } from '@/services/values/fields'
import { uploadToStorage } from './storageUpload'

/** A video as records hold it that play it as it was picked. */
export interface StoredVideo extends Pick<PickedVideo, 'time' | 'width' | 'height' | 'is_vertical'> {
  name: ''
  url: string
  cover: string
}

export async function uploadShortVideo(video: PickedVideo, userId: Id, dir: string): Promise<StoredVideo> {
  const { fileName, mimeType, time, width, height, is_vertical } = video
  // Allows ten minutes, and falls back to mp4 where name, type, path and file tell no ending.
  const url = await uploadToStorage(video.url, {
    userId,
    dir,
    fileName,
    mimeType,
    fallbackExtension: 'mp4',
    mediaName: '视频',
    timeout: 600_000,
    timeoutMessage: '视频上传超时，请检查网络后重试',
  })
  return { name: '', url, cover: videoSnapshotUrl(url, { time: 1000 }), time, width, height, is_vertical }
}
