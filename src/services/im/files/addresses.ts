import { chat, messageStates, type ImMessage } from '@/chat'
import { resizedImageUrl } from '@/services/media/imageUrls'
import { fieldsOf, toText } from '@/services/values/fields'

/** Where the pictures and videos of messages lie, and how the cloud's storage is asked for small ones. */

const onPhone = /^(blob:|data:|file:|wxfile:|\.\/|\/|@\/|_doc\/|_www\/|https?:\/\/(tmp|usr)([:/?#]|$))/i

/** Shown as it is. */
export function isLocalSource(source: string): boolean {
  return onPhone.test(source)
}

/** Its file is still on the way to the cloud. */
export function isUploading({ state, body }: Pick<ImMessage, 'state' | 'body'>): boolean {
  return state === messageStates.sending && isLocalSource(toText(fieldsOf(body).url))
}

export function thumbnailUrl(url: string, width: number): string {
  if (!/^https?:/i.test(url) || url.includes('?')) return url
  if (chat.files.provider === 'aliyun') return resizedImageUrl(url, { width, quality: 80 })
  return `${url}?imageMogr2/thumbnail/${width}x${width}>`
}

const frames = {
  aliyun: 'x-oss-process=video/snapshot,t_0,f_jpg,w_200,m_fast,ar_auto',
  tencent: 'imageView2/0/w/200',
  qiniu: 'vframe/jpg/offset/0/w/200',
}

/** The first frame of a video. */
export function posterUrl(url: string): string {
  return `${url}${url.includes('?') ? '&' : '?'}${frames[chat.files.provider]}`
}
