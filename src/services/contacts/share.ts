import { feedback } from '@/services/feedback/feedback'
import { buildUrl, withQuery } from '@/services/navigation'
import { shareWebBaseUrl } from '@/services/share/shareContent'
import { isWechatInstalled, shareSessionCard, toastShareError, wechatMissing } from '@/services/share/wechat'
import { appMonitor } from '@/services/tracking/appMonitor'

interface HandedOnContact {
  /** The encoded id, by which others may see the contact. */
  shareId: string
  title: string
  imageUrl: string
}

/** Sends a private contact to a chat in WeChat. True when it was sent; anything else has been told. */
export async function sendContact(
  { shareId, title, imageUrl }: HandedOnContact,
  failureText?: string,
): Promise<boolean> {
  if (!(await isWechatInstalled())) {
    feedback.toast(wechatMissing)
    return false
  }
  const path = buildUrl('/pagesSelfConnect/selfDetail/selfDetail', { id: shareId, type: 'share' })
  const webUrl = shareWebBaseUrl + withQuery('?type=privateMap', { id: shareId })
  try {
    await shareSessionCard({ title, imageUrl, path, webUrl })
  } catch (error) {
    toastShareError(error, failureText)
    return false
  }
  void appMonitor.markAction('privateMap', 'privateMap.shareToFriend', '私有人脉-分享名片')
  return true
}
