import { videoSnapshotUrl } from '@/services/media/imageUrls'
import type { PickedVideo } from '@/services/mediaPicker'
import { uploadToStorage } from '@/services/upload/storageUpload'
import { fieldsOf, parseJson, type Id } from '@/services/values/fields'

/** The video in which a company introduces itself. */
export interface CompanyVideo extends Pick<PickedVideo, 'time' | 'width' | 'height' | 'is_vertical'> {
  name: ''
  url: string
  cover: string
}

/** The records with an address, of a list that may have come as JSON. */
export function parseUrlItems<T extends { url?: unknown }>(value: readonly T[] | string | null | undefined): T[] {
  const list = typeof value === 'string' ? parseJson(value) : value
  return Array.isArray(list) ? list.filter((item) => fieldsOf(item).url) : []
}

export async function uploadCompanyVideo(video: PickedVideo, userId: Id): Promise<CompanyVideo> {
  const { fileName, mimeType, time, width, height, is_vertical } = video
  const url = await uploadToStorage(video.url, {
    userId,
    dir: 'files/client/company_info/',
    fileName,
    mimeType,
    fallbackExtension: 'mp4',
    mediaName: '视频',
    timeout: 600_000,
    timeoutMessage: '视频上传超时，请检查网络后重试',
  })
  return { name: '', url, cover: videoSnapshotUrl(url, { time: 1000 }), time, width, height, is_vertical }
}
