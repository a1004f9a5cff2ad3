import { drawPicture } from '../canvas'
import { ShellError } from '../errors'
import { showableUrl } from '../files'

interface VideoInformation {
  width: number
  height: number
  /** Seconds; 0 when the file doesn't tell. */
  duration: number
  /** A picture from the first second, or an empty text when there is none to be had. */
  cover: string
}

const longestWait = 5000

/** Fails for a video that the browser can't read. */
export async function readVideoInformation(path: string): Promise<VideoInformation> {
  const video = document.createElement('video')
  const signal = AbortSignal.timeout(longestWait)
  Object.assign(video, { muted: true, playsInline: true, preload: 'auto' })
  try {
    video.src = await showableUrl(path)
    await arrival(video, 'loadedmetadata', signal)
    const { videoWidth: width, videoHeight: height } = video
    const duration = Number.isFinite(video.duration) ? video.duration : 0
    const cover = await drawCover(video, signal).catch(() => '')
    return { width, height, duration, cover }
  } finally {
    video.removeAttribute('src')
    video.load()
  }
}

/**
 * Whether the file of a video that failed is there, so that it must be the phone which can't play it. Browsers give one
 * error for both.
 */
export async function isUnplayable({ error, currentSrc }: HTMLVideoElement): Promise<boolean> {
  if (error?.code === MediaError.MEDIA_ERR_NETWORK) return false
  try {
    const { ok, body } = await fetch(currentSrc, { signal: AbortSignal.timeout(longestWait) })
    await body?.cancel()
    return ok
  } catch {
    return false
  }
}

async function drawCover(video: HTMLVideoElement, signal: AbortSignal): Promise<string> {
  const seeked = arrival(video, 'seeked', signal)
  // Some phones load no picture before the video plays.
  video.play().catch(() => {})
  video.currentTime = Math.min(1, video.duration / 2)
  await seeked
  if (video.readyState < video.HAVE_CURRENT_DATA) return ''
  const { videoWidth, videoHeight } = video
  return drawPicture(videoWidth, videoHeight, (context) => context.drawImage(video, 0, 0), 'jpeg')
}

function arrival(video: HTMLVideoElement, event: string, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const fail = () => reject(new ShellError('getVideoInfo:fail unreadable', '视频无法读取'))
    video.addEventListener(event, () => resolve(), { once: true })
    video.addEventListener('error', fail, { once: true })
    signal.addEventListener('abort', fail, { once: true })
  })
}
