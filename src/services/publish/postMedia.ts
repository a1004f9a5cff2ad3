import { isRemoteUrl } from '@/services/media/localPaths'
import { videoSnapshotUrl } from '@/services/media/imageUrls'
import type { PickedVideo } from '@/services/mediaPicker'
import { uploadPostImage } from '@/services/upload/storageUpload'
import { uploadVideo } from '@/services/upload/video'
import type { TaskRun } from './task'

/** A picked video, or one that the record has already. */
export type VideoInfo = Partial<Omit<PickedVideo, 'cover'>> & { cover?: string }

export interface PostMedia {
  images: readonly string[]
  videoInfo?: VideoInfo | null
  cover?: string
  dir?: string
}

/** As posts and activities are sent. */
interface PublishedMedia {
  imgs: string[]
  videos: object[]
  cover?: string
}

/** Progress of the item at a place among all; 100 is left for the server's answer. */
export function publishProgressReporter(
  setProgress: TaskRun['setProgress'],
  index: number,
  count: number,
): (percent: number) => void {
  return (percent) => {
    const share = Math.min(100, Math.max(0, percent)) / 100
    setProgress(Math.floor(((index + share) / Math.max(1, count)) * 99))
  }
}

/** Uploads one after another: first the video, then the pictures, last the cover. */
export async function uploadPostMedia(
  { userId, setProgress, signal, begin, sendFile }: TaskRun,
  { images, videoInfo, cover, dir = 'files/client/dynamic/' }: PostMedia,
): Promise<PublishedMedia> {
  const video = videoInfo?.url ? { ...videoInfo, url: videoInfo.url } : undefined
  const pictures = [...images, cover ?? ''].filter(Boolean)
  const count = pictures.length + (video ? 1 : 0)
  let index = 0

  async function upload(send: (onProgress: (percent: number) => void) => Promise<string>) {
    const onProgress = publishProgressReporter(setProgress, index++, count)
    const url = await send(onProgress)
    onProgress(100)
    return url
  }

  const videos: object[] = []
  if (video) {
    const picked = { ...video, cover: '' as const }
    const url = await upload((onProgress) =>
      uploadVideo(picked, userId, { dir, onProgress, onStage: begin, signal, sendFile }),
    )
    videos.push(videoEntry(video, url))
  }

  const imgs: string[] = []
  for (const picture of pictures) {
    const url = await upload((onProgress) =>
      sendFile(() => uploadPostImage(picture, userId, { dir, onProgress })),
    )
    imgs.push(url)
  }
  return cover ? { imgs: imgs.slice(0, -1), videos, cover: imgs.at(-1) } : { imgs, videos }
}

function videoEntry(video: VideoInfo, url: string): object {
  const { cover = '', time, height, width, is_vertical } = video
  const frame = videoSnapshotUrl(url, { width: 0, height: 0, allowRemote: true })
  return { name: '', url, cover: isRemoteUrl(cover) ? cover : frame, time, height, width, is_vertical }
}
