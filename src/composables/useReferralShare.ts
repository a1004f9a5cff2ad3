import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import type { PagePath } from '@/services/routes'
import { shareWebBaseUrl } from '@/services/share/shareContent'
import { encodeShareId } from '@/services/share/shareIds'
import { shareSessionCard, shareTimelineLink, toastShareError } from '@/services/share/wechat'
import { appMonitor } from '@/services/tracking/appMonitor'
import { emit } from '@/shell/events'

interface Referral {
  title: string
  /** Pictures of the card for a chat and of the link for the moments. */
  images: { card: string; link: string }
  /** The page that the card opens. */
  page: 'referrerConfirm' | 'forCertification'
  /** By these the records of what members do know the sharing page. */
  tracking: { page: string; label: string }
  /** Runs before each share. */
  prepare?: () => Promise<void>
}

/** Asks friends on WeChat to vouch for the member. */
export function useReferralShare({ title, images, page, tracking, prepare }: Referral) {
  const isSharing = ref(false)

  /** Nothing is shared that doesn't tell for whom. */
  async function share<T>(send: (target: { link: string; path: PagePath }) => T) {
    if (isSharing.value) return
    const id = encodeShareId(currentMemberId())
    if (!id) return void feedback.toast('暂时无法获取您的账号信息，请登录或稍后重试')
    isSharing.value = true
    try {
      await prepare?.()
      return await send({
        link: `${shareWebBaseUrl}?type=certification&id=${id}`,
        path: `/pagesUser/certification/${page}?id=${id}`,
      })
    } finally {
      isSharing.value = false
    }
  }

  /** Answers whether it was sent. */
  const shareToFriend = () =>
    share(async ({ link, path }) => {
      try {
        await shareSessionCard({ title, imageUrl: images.card, path, webUrl: link })
        emit("userInfo's message is change")
        return true
      } catch (error) {
        toastShareError(error, '微信分享失败，请稍后重试')
        return false
      }
    })

  const shareToTimeline = () =>
    share(async ({ link }) => {
      try {
        await shareTimelineLink({ href: link, title, imageUrl: images.link })
        void appMonitor.markAction(tracking.page, 'shareTimeline', `${tracking.label}-分享到朋友圈`)
      } catch (error) {
        if (!toastShareError(error, '朋友圈分享失败，请稍后重试')) return
        appMonitor.reportError(error, { module: tracking.page, operation: 'shareTimeline' })
      }
    })

  return { isSharing, shareToFriend, shareToTimeline }
}
