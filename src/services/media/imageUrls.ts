import { settings } from '@/settings'
import { imagePresets, type ImagePreset, type ResizeOptions } from './imagePresets'

/**
 * Addresses of pictures. The object storage resizes, converts and cuts pictures, and takes frames
 * of videos, when the query names a process: "x-oss-process=image/resize,w_200/format,jpg".
 */

const processName = 'x-oss-process'
const storageMarks = ['.oss-', '.oss.', 'oss-cn-', settings.storageDomain].filter(Boolean)

/** A HEIC picture in a bucket: "https://media.oss-region.storage.example/a.heic". */
const storedHeic = new RegExp(
  String.raw`^https?://[^/?#]*\.oss[.-][a-z\d-]+\.` +
    settings.storageDomain.replaceAll('.', String.raw`\.`) +
    String.raw`(:\d+)?/[^?#]*\.hei[cf]([?#]|$)`,
  'i',
)

interface UrlParts {
  path: string
  params: string[]
  fragment: string
}

function splitUrl(url: string): UrlParts {
  const [, path = '', query = '', fragment = ''] = /^([^?#]*)\??([^#]*)(.*)$/s.exec(url) ?? []
  return { path, params: query.split('&').filter(Boolean), fragment }
}

function joinUrl({ path, params, fragment }: UrlParts): string {
  return path + (params.length ? `?${params.join('&')}` : '') + fragment
}

function isProcessParam(param: string): boolean {
  return param.split('=', 1)[0]?.toLowerCase() === processName
}

function processOf(param: string): string {
  return param.slice(processName.length + 1)
}

function decoded(text: string, fallback: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return fallback
  }
}

function isRemote(url: string): boolean {
  return /^https?:\/\//i.test(url)
}

export function isObjectStorageUrl(url: string): boolean {
  const text = url.toLowerCase()
  return isRemote(text) && storageMarks.some((mark) => text.includes(mark.toLowerCase()))
}

/** The trimmed address; the fallback for an empty one and for a temporary file of some device. */
export function sanitizeMediaUrl(url: unknown, fallback = ''): string {
  const text = typeof url === 'string' ? url.trim() : ''
  const isTemporary = /^(\/\/tmp|https?:\/\/tmp([:/?#]|$))/i.test(text)
  return text && !isTemporary ? text : fallback
}

/** As `sanitizeMediaUrl`, but an address without encryption gives the fallback too. */
export function sanitizeSecureMediaUrl(url: unknown, fallback = ''): string {
  const text = sanitizeMediaUrl(url)
  return text && !/^http:\/\//i.test(text) ? text : fallback
}

/** The address to show a picture by: browsers can't draw HEIC, so the storage converts it. */
export function resolveImageUrl(url: string): string
export function resolveImageUrl<T>(url: T): T
export function resolveImageUrl(url: unknown): unknown {
  if (typeof url !== 'string') return url
  const text = url.trim()
  return storedHeic.test(text) ? asJpeg(text) : url
}

/** Steps that answer data about the picture, or the picture in a format that browsers draw. */
const finalStep = /^(info|exif|format,(jpe?g|png|webp|gif|bmp))$/i

function asJpeg(url: string): string {
  const parts = splitUrl(url)
  if (!parts.params.some(isProcessParam)) parts.params.push(`${processName}=image`)
  const position = parts.params.findIndex(isProcessParam)
  const [kind, ...steps] = decoded(processOf(parts.params[position] ?? ''), '').split('/')
  if (kind !== 'image' || steps.some((step) => finalStep.test(step))) return url

  const kept = steps.filter((step) => !step.startsWith('format,'))
  parts.params[position] = `${processName}=${['image', ...kept, 'format,jpg'].join('/')}`
  return joinUrl(parts)
}

export function stripOssProcess(url: string): string {
  const parts = splitUrl(url)
  return joinUrl({ ...parts, params: parts.params.filter((param) => !isProcessParam(param)) })
}

interface ProcessOptions {
  /** Takes the place of a process that the address already has; else that one stays. */
  replace?: boolean
  /** Also asks hosts other than the object storage. */
  allowRemote?: boolean
}

export function applyOssProcess(
  url: unknown,
  process: string,
  { replace = false, allowRemote = false }: ProcessOptions = {},
): string {
  const source = sanitizeMediaUrl(url)
  const canProcess = allowRemote ? isRemote(source) : isObjectStorageUrl(source)
  if (!process || !canProcess) return source
  const parts = splitUrl(replace ? stripOssProcess(source) : source)
  if (parts.params.some(isProcessParam)) return resolveImageUrl(source)
  parts.params.push(`${processName}=${process}`)
  return resolveImageUrl(joinUrl(parts))
}

function isVideoFrame(url: string): boolean {
  const process = processOf(splitUrl(url).params.find(isProcessParam) ?? '')
  return /^video\/snapshot(,|$)/.test(decoded(process, process))
}

export function resizedImageUrl(url: unknown, options: ResizeOptions = {}): string {
  const source = sanitizeMediaUrl(url)
  if (isVideoFrame(source)) return source
  const { width, height, quality, format, allowRemote } = options
  const mode = options.mode ?? (width && height ? 'fill' : 'lfit')
  const process = [
    `image/resize,m_${mode}`,
    width ? `,w_${Math.round(width)}` : '',
    height ? `,h_${Math.round(height)}` : '',
    quality ? `/quality,Q_${Math.round(quality)}` : '',
    format ? `/format,${format}` : '',
  ]
  return applyOssProcess(source, process.join(''), { replace: true, allowRemote })
}

export function presetImageUrl(
  url: unknown,
  preset: ImagePreset | ResizeOptions,
  extra: ResizeOptions = {},
): string {
  const options = typeof preset === 'string' ? imagePresets[preset] : preset
  return resizedImageUrl(url, { ...options, ...extra })
}

interface SnapshotOptions {
  /** Milliseconds from the start of the video. */
  time?: number
  width?: number
  height?: number
  allowRemote?: boolean
}

/** A frame of a video as a JPEG; a side of 0 follows from the other one. */
export function videoSnapshotUrl(
  url: unknown,
  { time, width = 0, height = 368, allowRemote }: SnapshotOptions = {},
): string {
  const frame = `t_${time || 1000},f_jpg,w_${width},h_${height},m_fast,ar_auto`
  return applyOssProcess(url, `video/snapshot,${frame}`, { replace: true, allowRemote })
}
