import { resizedImageUrl } from '@/services/media/imageUrls'
import { buildUrl, myCardPath, withQuery } from '@/services/navigation'
import type { PagePath } from '@/services/routes'

/** What goes with a card that is handed on. */

/** For a card without a code. */
export const cardKeySharePath = (key: string): PagePath => buildUrl(myCardPath, { id: key, type: 'share' })

/** The same card on the web. */
export function buildCardShareUrl(base: string, { shareCode = '', cardId = '' }): string {
  if (!shareCode && !cardId) throw new Error('名片信息无效，请重新打开')
  const target = shareCode ? { share_code: shareCode } : { id: cardId }
  return `${base}${withQuery('?type=card', target)}`
}

export function cardShareTitle(name: string, isOwner: boolean): string {
  return isOwner
    ? `我是${name}，邀请您创建电子名片和您的专属人脉地图`
    : `我分享了${name}的电子名片，快来添加吧！`
}

/** The first usable picture, in the size that shares show. */
export function shareCoverUrl(...urls: (string | null | undefined)[]): string {
  const size = { width: 500, height: 400, mode: 'lfit' } as const
  return urls.map((url) => resizedImageUrl(url, size)).find(Boolean) ?? ''
}

/** How covers are drawn now; one that was drawn otherwise is drawn again. */
export const shareCoverVersion = '009'

export function withCoverVersion(url: string): string {
  return withQuery(url, { version: shareCoverVersion })
}

export function hasCoverVersion(url: string): boolean {
  return /version=([^&]*)/.exec(url)?.[1] === shareCoverVersion
}
