import { isRemoteUrl } from '@/services/media/localPaths'
import { getFileSize, type PickedVideo } from '@/services/mediaPicker'
import type { Id } from '@/services/values/fields'
import { multipartUploadVideo } from './multipart'
import { objectKeyFor, sendUnderFreeKey, uploadDateParts } from './objectKey'
import { uploadToStorage } from './storageUpload'
import { waitForTranscode } from './transcode'

type VideoStage = 'uploading' | 'processing'

export interface VideoUploadOptions {
  dir?: string
  /** Gets 0 to 99; the rest is for publishing. */
  onProgress?(percent: number): void
  onStage?(stage: VideoStage): void
  signal?: AbortSignal
  /** Sends a video that goes in one piece; parts outlast a lost network by themselves. */
  sendFile?(send: () => Promise<string>): Promise<string>
}

type VideoFile = Pick<PickedVideo, 'url'> & Partial<PickedVideo>

/** Larger videos go in parts. */
const largestForm = 10 * 1024 * 1024
/** Percentage at which the file has arrived. */
const arrived = 90

/** Puts a picked video into the object storage, has it made playable everywhere, and answers its address. */
export async function uploadVideo(
  video: VideoFile,
  userId: Id,
  { dir = 'files/client/dynamic/', onProgress, onStage, signal, sendFile = (send) => send() }: VideoUploadOptions = {},
): Promise<string> {
  const { url: path, fileName, mimeType } = video
  if (!path) throw new Error('请选择视频')
  if (isRemoteUrl(path)) return path
  if (!userId) throw new Error('登录状态已失效，请重新登录后上传视频')
  onStage?.('uploading')
  onProgress?.(0)
  const fileSize = await getFileSize(video)
  if (!(fileSize > 0)) throw new Error('无法读取视频文件大小，请重新选择视频')

  const kind = { fileName, mimeType, fallbackExtension: 'mp4' }
  const report = (share: number) => onProgress?.(Math.floor(share * arrived))
  let url: string
  if (fileSize > largestForm) {
    url = await sendUnderFreeKey(
      () => objectKeyFor(path, `${dir}${userId}/${uploadDateParts().day}/`, userId, kind),
      (objectKey) =>
        multipartUploadVideo({
          filePath: path,
          fileSize,
          objectKey,
          onProgress: (uploaded, total) => report(uploaded / total),
          signal,
        }),
    )
  } else {
    const options = {
      ...kind,
      userId,
      dir,
      mediaName: '视频',
      timeout: 600_000,
      timeoutMessage: '视频上传超时，请检查网络后重试',
      onProgress: (percent: number) => report(percent / 100),
    }
    url = await sendFile(() => uploadToStorage(path, options))
  }

  onProgress?.(arrived)
  onStage?.('processing')
  await waitForTranscode(url, signal)
  onProgress?.(99)
  return url
}
