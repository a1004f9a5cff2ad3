import { readFile } from '@/shell/files'
import {
  chooseFiles,
  chooseImage,
  chooseVideo,
  type ChosenFile,
  type ChosenImages,
  type FileChoice,
  type ImageChoice,
} from '@/shell/media/chooser'
import { readVideoInformation } from '@/shell/media/video'
import { feedback } from './feedback/feedback'
import { machineText, handlePermissionFailure } from './permissions/failures'

export interface PickedVideo {
  /** Path of the chosen file. */
  url: string
  size: number
  /** Seconds; 0 when the file doesn't tell. */
  time: number
  fileName: string
  mimeType: string
  width: number
  height: number
  /** 1 when the video is taller than wide. */
  is_vertical: 0 | 1
  cover: ''
  /** Path of a picture from the video, or an empty text. */
  coverPreview: string
}

export interface SizeLimit {
  /** Bytes. */
  size: number
  /** What members read who pick more. */
  refusal: string
}

interface ImagePickerOptions extends ImageChoice {
  success?(images: ChosenImages): unknown
  fail?(error: unknown): void
  complete?(outcome: unknown): void
}

const videoLimit: SizeLimit = { size: 300 * 1024 * 1024, refusal: '视频大小不能超过300MB' }
const cancelCode = 1101001

function isPickerCancel(error: unknown): boolean {
  const { errCode, code } = (error ?? {}) as { errCode?: unknown; code?: unknown }
  const number = errCode ?? code
  const text = machineText(error)
  return (
    /cancel|取消/i.test(text) ||
    number === cancelCode ||
    (number === 11 && /^chooseImage:fail resultCode is wrong$/i.test(text))
  )
}

/** Null when the member picks nothing. */
async function orNull<T>(choice: Promise<T>): Promise<T | null> {
  try {
    return await choice
  } catch (error) {
    if (isPickerCancel(error)) return null
    throw error
  }
}

export function chooseImageRaw(choice: ImageChoice = {}): Promise<ChosenImages | null> {
  return orNull(chooseImage(choice))
}

/** As `chooseImageRaw`, but never fails: refusals are explained, other failures told. */
export async function chooseImages({
  success,
  fail = () => feedback.toast('选择图片失败，请重试'),
  complete,
  ...choice
}: ImagePickerOptions): Promise<ChosenImages | null> {
  let images: ChosenImages | null
  try {
    images = await chooseImageRaw(choice)
  } catch (error) {
    if (!handlePermissionFailure(error)) fail(error)
    complete?.(error)
    return null
  }
  if (images) await success?.(images)
  complete?.(images ?? { errMsg: 'chooseImage:fail cancel', errCode: cancelCode })
  return images
}

/** Picks one picture. */
export function chooseSingleImage({
  success,
  ...options
}: Omit<ImagePickerOptions, 'success' | 'count'> & {
  success(path: string): unknown
}): Promise<ChosenImages | null> {
  return chooseImages({
    ...options,
    count: 1,
    success: ({ tempFilePaths: [path] }) => path && success(path),
  })
}

/** None when the member picks nothing. */
export async function pickFiles(choice?: FileChoice): Promise<ChosenFile[]> {
  return (await orNull(chooseFiles(choice))) ?? []
}

interface VideoPickerOptions {
  /** A video has been picked and is being read, which takes a moment. */
  onChosen?(): unknown
  limit?: SizeLimit
}

/**
 * Null when the member picks nothing, which older phones never tell: nobody may be busy before `onChosen`.
 * Fails for a video that is too large, before it is read.
 */
export async function pickVideo({ onChosen, limit = videoLimit }: VideoPickerOptions = {}): Promise<PickedVideo | null> {
  const file = await orNull(chooseVideo({}))
  if (!file) return null
  onChosen?.()
  if (file.size > limit.size) throw new Error(limit.refusal)
  const video = await readVideoInformation(file.path).catch(() => undefined)
  const { width = 0, height = 0, duration = 0, cover = '' } = video ?? {}
  return {
    url: file.path,
    size: file.size,
    time: duration,
    fileName: file.name,
    mimeType: file.type,
    width,
    height,
    is_vertical: height > width ? 1 : 0,
    cover: '',
    coverPreview: cover,
  }
}

/** What forms keep of a video: its address alone, or a record that may name its cover in several ways. */
export interface VideoValue {
  url?: string
  coverPreview?: string
  poster?: string
  cover?: string
}

export function normalizeVideoValue<V extends VideoValue>(
  value: V | string | null | undefined,
): (V & { url: string; coverPreview: string }) | null {
  const video = typeof value === 'string' ? ({ url: value } as V) : value
  if (!video?.url) return null
  const { url, coverPreview, poster, cover } = video
  return { ...video, url, coverPreview: coverPreview || poster || cover || '' }
}

/** What the phone knows about the file, else what was known when it was picked. */
export async function getFileSize({ url, size = 0 }: { url: string; size?: number }): Promise<number> {
  return readFile(url).then(
    (file) => file.size,
    () => size,
  )
}
