/*
 * Shares a medal to a WeChat chat or the timeline as a link with title and picture. WeChat is
 * looked for before the sheet opens, so nobody picks a target in vain.
 */
import { feedback } from '@/services/feedback/feedback'
import { presetImageUrl } from '@/services/media/imageUrls'
import { defaultShareImage, shareWebBaseUrl } from '@/services/share/shareContent'
import { isWechatInstalled, shareToWechat, toastShareError, wechatMissing } from '@/services/share/wechat'
import { showActionSheet } from '@/shell/actionSheet'
import { deviceInfo } from '@/shell/device'
import type { Achievement } from './records'

/**
 * The sheet answers with an index into this list, so names and scenes must stay paired and in
 * order.
 */
const targets = [
  { name: '微信好友', scene: 'WXSceneSession' },
  { name: '朋友圈', scene: 'WXSceneTimeline' },
] as const

/** Asks where to, and shows a medal there. */
export async function shareMedal({ name, icon }: Achievement): Promise<void> {
  if (!(await isWechatInstalled())) return feedback.toast(wechatMissing)
  // A closed sheet rejects; -1 then finds no target, and the function ends without a word.
  const choice = await showActionSheet({ items: targets.map((target) => target.name) }).catch(() => -1)
  const target = targets[choice]
  if (!target) return
  const canShowMedal = icon && deviceInfo().platform !== 'ios'
  try {
    await shareToWechat({
      scene: target.scene,
      type: 0,
      title: name ? `勋章分享：${name}` : '勋章分享',
      href: shareWebBaseUrl,
      summary: '我分享了Tavlo人脉的勋章，快来看看吧！',
      imageUrl: canShowMedal ? presetImageUrl(icon, 'shareSquare') : defaultShareImage,
    })
  } catch (error) {
    toastShareError(error, '微信分享失败，请稍后重试')
  }
}
