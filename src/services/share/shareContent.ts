import type { ContentRecord } from '@/services/feed/records'
import { presetImageUrl, sanitizeMediaUrl, videoSnapshotUrl } from '@/services/media/imageUrls'
import type { PagePath } from '@/services/routes'
import { fieldsOf, firstPresent, toText } from '@/services/values/fields'
import { settings } from '@/settings'
import { writeClipboard } from '@/shell/clipboard'
import { decodeShareId, encodeShareId } from './shareIds'

/** The web site of shared links routes by the part after "#". */
export const shareWebBaseUrl = `${settings.shareOrigin}/#/`
/** The page that opens the app, or offers it to those who don't have it. */
export const appLandingLink = `${shareWebBaseUrl}pages/launchApp`
export const defaultShareImage = settings.shareImage
export const defaultShareTitle = '企业家商务赋能平台'

/** What a page offers to share. */
export interface ShareCard {
  title: string
  path: PagePath
  imageUrl: string
}

/** The kind of a shared link by the kind of its content; anything else is a "dynamic". */
const shareLinkTypes = new Map([
  ['businesses', 'demand'],
  ['goods', 'goods'],
  ['user_card', 'card'],
  ['activities', 'activity'],
  ['tribe_activities', 'activity'],
  ['course', 'study'],
  ['telegram', 'telegram'],
  ['tribes_news', 'tribes_news'],
])

export function buildShareLink({ id, data_type }: ContentRecord): string {
  const type = shareLinkTypes.get(data_type ?? '') ?? 'dynamic'
  const text = String(id || '')
  const isEncoded = data_type === 'user_card' && isEncodedMemberId(text)
  return `${shareWebBaseUrl}?type=${type}&id=${isEncoded ? text : encodeShareId(text)}`
}

/** Cards that were opened from a shared link know their member only by the encoded id. */
function isEncodedMemberId(text: string): boolean {
  if (/^\d+$/.test(text)) return false
  try {
    return /^[1-9]\d*$/.test(decodeShareId(text))
  } catch {
    return false
  }
}

export function buildSharePath(content: ContentRecord): PagePath {
  const type = content.data_type || 'dynamic'
  const id = encodeURIComponent(toText(content.id))
  switch (type) {
    case 'course':
    case 'businesses':
      return `/pages/index/openUrl?url=${encodeURIComponent(buildShareLink(content))}`
    case 'activities':
    case 'tribe_activities':
      return `/pagesContacts/index/activity/activityDetail?id=${id}&isShare=share`
    case 'goods':
      return `/pagesGoods/goodsDetail?id=${id}&isShare=share`
    case 'user_card':
      return `/pagesUser/card/myCard?id=${id}&type=share`
    default:
      return `/pages/content/detail?id=${id}&type=${type}&isShare=share`
  }
}

/** The picture of the goods, else of the content, else a frame of its video. */
export function pickShareImage(content: ContentRecord, square = false): string {
  const { user_goods: goods, imgs, cover, videos, data_type } = content
  const preset = square ? 'shareSquare' : 'shareRect'
  const isActivity = data_type === 'activities' || data_type === 'tribe_activities'
  const picture =
    firstUrl(goods?.cover, goods?.goods_imgs, goods?.detail_img) ||
    firstUrl(imgs, isActivity && cover)
  if (picture) return presetImageUrl(picture, preset)

  const video = firstUrl(videos?.[0]?.url)
  if (video) return videoSnapshotUrl(video, square ? frames.square : frames.wide)
  return square ? presetImageUrl(defaultShareImage, preset) : defaultShareImage
}

const frames = { square: { width: 100, height: 100 }, wide: { width: 400, height: 200 } }

function firstUrl(...values: unknown[]): string {
  return values.flat().map(urlOf).find(Boolean) ?? ''
}

function urlOf(value: unknown): string {
  const { url, path, src, img } = fieldsOf(value)
  return sanitizeMediaUrl(typeof value === 'string' ? value : url || path || src || img)
}

export function buildShareCard(content: ContentRecord): ShareCard {
  return {
    title: firstPresent(content.shareTitle, content.title) ?? defaultShareTitle,
    path: buildSharePath(content),
    imageUrl: pickShareImage(content),
  }
}

/** For pages without content of their own. */
export function defaultShareCard(): ShareCard {
  return { title: defaultShareTitle, path: '/pages/index/index', imageUrl: defaultShareImage }
}

export async function copyShareLink(content: ContentRecord): Promise<void> {
  const { id, data_type } = content
  const tag = '[share.copyLink]'
  console.info(tag, 'building', { id, data_type })
  try {
    const link = buildShareLink(content)
    console.info(tag, 'built', { link, length: link.length })
    await writeClipboard(link)
    console.info(tag, 'copied')
  } catch (error) {
    console.warn(tag, 'failed', error)
    throw error
  }
}
