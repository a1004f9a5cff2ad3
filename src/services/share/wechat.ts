/*
 * Sends cards to a WeChat chat and links to the moments, and tells the member when that fails. The
 * functions for a content record build its card, link and picture, the two below them add the
 * scene and type, and shareToWechat hands the request to the host's share service. Failures come
 * back as errors that toastShareError can sort into three: cancelled, WeChat missing, or anything
 * else.
 */
import type { ContentRecord } from '@/services/feed/records'
import { feedback } from '@/services/feedback/feedback'
import { fieldsOf, toText } from '@/services/values/fields'
import { settings } from '@/settings'
import { fullAddress } from '@/shell/externalLink'
import { shareService, type ShareRequest } from '@/shell/host/share'
import { buildShareCard, buildShareLink, pickShareImage, type ShareCard } from './shareContent'

export const shareMiniProgramId = settings.shareMiniProgram

export interface WechatShareRequest extends ShareRequest {
  /** Called before the share resolves. */
  success?: (answer: unknown) => void
}

/**
 * A failing service counts as not installed, so callers get an answer in either case.
 */
export async function isWechatInstalled(): Promise<boolean> {
  try {
    return await (await shareService()).isInstalled('weixin')
  } catch {
    return false
  }
}

export async function shareToWechat({ success, ...request }: WechatShareRequest): Promise<unknown> {
  const service = await shareService()
  // The picture of what has none stands at the app's own server.
  const imageUrl = request.imageUrl && fullAddress(request.imageUrl)
  // Whether WeChat is installed is asked only after a failure, so a working share doesn't wait for
  // it. The provider comes last in the request and so can't be overridden by the caller.
  const answer = await service.share({ ...request, imageUrl, provider: 'weixin' }).catch(async (failure) => {
    throw (await isWechatInstalled()) ? toError(failure) : new WechatMissingError()
  })
  success?.(answer)
  return answer
}

export const wechatMissing = '未安装微信，无法分享'

/**
 * Has no message of its own: toastShareError knows it by its class and shows wechatMissing
 * instead.
 */
class WechatMissingError extends Error {}

function toError(failure: unknown): Error {
  if (failure instanceof Error) return failure
  // The codes move onto the new error because isCancellation reads them there: { errMsg: '',
  // message: 'x', code: -2 } becomes an Error 'x' that still carries -2.
  const { errMsg, message, code, errCode } = fieldsOf(failure)
  const text = toText(errMsg || message) || '微信分享失败'
  return Object.assign(new Error(text, { cause: failure }), { code, errCode })
}

interface SharedCard extends ShareCard {
  /** Opens where the mini-program can't. */
  webUrl: string
}

/** Sends a card to a chat; it opens a page of the mini-program, or one on the web. */
export function shareSessionCard({ title, imageUrl, path, webUrl }: SharedCard): Promise<unknown> {
  return shareToWechat({
    scene: 'WXSceneSession',
    type: 5,
    title,
    imageUrl,
    miniProgram: { id: shareMiniProgramId, path, type: 0, webUrl },
  })
}

/** Posts a link among the member's moments. */
export function shareTimelineLink(link: {
  href: string
  title: string
  imageUrl: string
}): Promise<unknown> {
  return shareToWechat({ scene: 'WXSceneTimeline', type: 0, summary: '', ...link })
}

export function shareToWechatSession(content: ContentRecord): Promise<unknown> {
  return shareSessionCard({ ...buildShareCard(content), webUrl: buildShareLink(content) })
}

export function shareToWechatTimeline(content: ContentRecord): Promise<unknown> {
  return shareTimelineLink({
    href: buildShareLink(content),
    title: buildShareCard(content).title,
    imageUrl: pickShareImage(content, true),
  })
}

/** Tells the member that sharing failed; a member who cancelled knows. True when a toast was shown. */
export function toastShareError(error: unknown, message = '分享失败，请稍后重试'): boolean {
  const { cause, originalError } = fieldsOf(error)
  // The error itself may be a wrapper, so the failure inside it is looked at too, one level deep.
  if ([error, cause, originalError].some(isCancellation)) return false
  feedback.toast(error instanceof WechatMissingError ? wechatMissing : message)
  return true
}

/**
 * The second pattern is needed beside the first: in "user_cancel" the underscore is a word
 * character, so \b finds no border before "cancel". The last one takes texts such as "[Share:
 * -2]". None has the g flag, with which test() would remember a position between calls.
 */
const cancelTexts = [
  /\bcancel(led|ed|lation)?\b/i,
  /user[_\s-]*cancel/i,
  /用户已?取消/,
  /(分享|操作)已?取消/,
  /取消分享/,
  /\[share[^\]]*:\s*-2\]/i,
]

function isCancellation(failure: unknown): boolean {
  const fields = fieldsOf(failure)
  if ([fields.cancelled, fields.canceled, fields.cancel].includes(true)) return true
  const codes = [fields.code, fields.errCode, fields.errno].map(toText)
  if (codes.includes('-2')) return true
  const text = [typeof failure === 'string' ? failure : '', fields.message, fields.errMsg, ...codes]
  // Codes are searched as well, since a code may be a word such as "user_cancel".
  return cancelTexts.some((pattern) => pattern.test(text.filter(Boolean).join(' ')))
}
