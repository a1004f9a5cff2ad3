import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { formatLocalDate, twoDigits } from '@/services/values/dates'
import type { Id } from '@/services/values/fields'
import { buildUploadDiagnostic } from './diagnostics'

const mimeExtensions: Record<string, string> = {
  'video/mp4': 'mp4',
  'video/quicktime': 'mov',
  'video/webm': 'webm',
  'video/x-msvideo': 'avi',
  'video/x-matroska': 'mkv',
  'video/3gpp': '3gp',
  'video/3gpp2': '3g2',
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/heic': 'heic',
}

export interface FileKind {
  fileName?: string
  mimeType?: string
  /** For a file that tells no type by itself. */
  fallbackExtension?: string
}

/** The local day, "2025-03-01", and the moment on a 12-hour clock without a mark, as "20250301010509". */
export function uploadDateParts(date = new Date()): { day: string; timestamp: string } {
  const day = formatLocalDate(date)
  const time = [date.getHours() % 12 || 12, date.getMinutes(), date.getSeconds()].map(twoDigits)
  return { day, timestamp: [...day.split('-'), ...time].join('') }
}

const givenKeys = new Set<string>()

/**
 * Where a file lies in the storage. Two files of one name can be sent in the same second: the later one gets
 * the next second that is free, or it would take the other's place.
 */
export function objectKeyFor(path: string, dir: string, userId: Id, kind: FileKind = {}): string {
  const name = lastSegment(kind.fileName || path)
  const digest = bytesToHex(md5(utf8ToBytes(name.split('.', 1)[0] || 'file')))
  const ending = `_${userId}_${digest}.${extensionFor(path, kind)}`
  for (let time = Date.now(); ; time += 1000) {
    const key = dir + uploadDateParts(new Date(time)).timestamp + ending
    if (givenKeys.has(key)) continue
    givenKeys.add(key)
    return key
  }
}

const mostKeys = 3

/**
 * Sends a file under a key, and again under the next one where the storage says that the key is taken: by another phone
 * of the member, or by this very file, when the answer was lost and the browser has sent it once more.
 */
export async function sendUnderFreeKey<T>(nextKey: () => string, send: (key: string) => Promise<T>): Promise<T> {
  for (let left = mostKeys - 1; ; left--) {
    try {
      return await send(nextKey())
    } catch (failure) {
      if (!left || buildUploadDiagnostic(failure).cloudCode !== 'FileAlreadyExists') throw failure
    }
  }
}

export function extensionFor(path: string, kind: FileKind): string {
  const { fileName = '', mimeType = '', fallbackExtension = 'jpg' } = kind
  const type = mimeType.split(';', 1)[0]!.trim().toLowerCase()
  return endingOf(fileName) || mimeExtensions[type] || endingOf(lastSegment(path)) || fallbackExtension
}

function endingOf(name: string): string {
  return /\.([a-z\d]{1,10})$/i.exec(name)?.[1]?.toLowerCase() ?? ''
}

function lastSegment(path: string): string {
  return path.replace(/[?#].*$/s, '').split('/').at(-1)!
}
