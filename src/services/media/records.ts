import { fieldsOf, firstPresent, toText, type Fields } from '@/services/values/fields'
import { settings } from '@/settings'
import type { ImagePreset } from './imagePresets'
import {
  presetImageUrl,
  resolveImageUrl,
  sanitizeMediaUrl,
  sanitizeSecureMediaUrl,
} from './imageUrls'

/** Addresses of the pictures that server records hold. "" stands for none. */

/** A picture or a video: its address, or a record that holds it. */
export type MediaValue = string | Fields<{ url: string; src: string; img: string; path: string }>

/** The address as the record has it, whatever it is. */
export function addressOf(value: unknown): unknown {
  if (typeof value === 'string') return value
  const { url, src, img, path } = fieldsOf(value)
  return firstPresent(url, src, img, path)
}

/** The address of a picture or a video, encrypted or not. */
export function mediaUrlOf(value: unknown): string {
  return sanitizeMediaUrl(addressOf(value))
}

/** The encrypted address of a picture. */
export function secureMediaUrl(value: unknown): string {
  return sanitizeSecureMediaUrl(addressOf(value))
}

/** The first value with an address; a list that isn't empty answers for itself. */
export function firstImage(...values: unknown[]): string {
  for (const value of values) {
    if (Array.isArray(value) && value.length) return secureMediaUrl(value[0])
    const url = secureMediaUrl(value)
    if (url) return url
  }
  return ''
}

export function mediaList(values: unknown, max = 9): string[] {
  return Array.isArray(values) ? values.map(secureMediaUrl).filter(Boolean).slice(0, max) : []
}

/** Reads a list of pictures that may have come as JSON or as addresses joined by commas. */
export function parseMediaList(value: unknown): string[] {
  if (typeof value !== 'string') return mediaList(value, Infinity)
  try {
    return mediaList(JSON.parse(value), Infinity)
  } catch {
    return mediaList(value.split(','), Infinity)
  }
}

/** The address of a picture exactly as it was picked or stored. */
export function mediaPathOf(value: unknown): string {
  if (typeof value === 'string') return value
  const { path, url, src, img } = fieldsOf(value)
  return toText(firstPresent(path, url, src, img))
}

function avatarPart(value: unknown): string {
  const { url, fileID, fileId } = fieldsOf(value)
  return sanitizeMediaUrl(typeof value === 'string' ? value : url || fileID || fileId)
}

/** The avatar of a person or of a picked file, or the address itself; it need not be encrypted. */
export function avatarUrlOf(value: unknown): string {
  const { avatar_file, icon, avatar } = fieldsOf(value)
  return avatarPart(avatar_file) || avatarPart(icon) || avatarPart(avatar) || avatarPart(value)
}

/** WeChat hands out small avatars, "…/132", and keeps the full size beside them as "…/0". */
export function fullSizeWechatAvatar<T>(url: T): T | string {
  if (typeof url !== 'string') return url
  const [small, folder = '', host = ''] =
    /^(https?:\/\/([^/?#]+)(?=\/mmopen\/)[^?#]*\/)132(?=[?#]|$)/i.exec(url) ?? []
  if (!small || !settings.wechatAvatarHosts.split(',').includes(host.toLowerCase())) return url
  return `${folder}0${url.slice(small.length)}`
}

export function userAvatar(value: unknown, preset?: ImagePreset): string {
  const url = fullSizeWechatAvatar(avatarUrlOf(value))
  return preset ? presetImageUrl(url, preset) : resolveImageUrl(url)
}

export function userAvatar90(value: unknown): string {
  return userAvatar(value, 'avatar90')
}
