import { isObjectStorageUrl, stripOssProcess } from '@/services/media/imageUrls'
import { userAvatar } from '@/services/media/records'
import type { CardDetail } from './records'

/** The owner's picture in its full size. An address that is signed must stay as it is. */
export function cardAvatarUrl({ icon }: Pick<CardDetail, 'icon'>): string {
  const url = typeof icon === 'string' ? icon.trim() : ''
  if (!isObjectStorageUrl(url)) return userAvatar(icon)
  const isSigned = /[?&](x-oss-)?signature=/i.test(url)
  const isResized = /[?&]x-oss-process=image(\/|%2f)resize(,|%2c)/i.test(url)
  return isResized && !isSigned ? stripOssProcess(url) : url
}
