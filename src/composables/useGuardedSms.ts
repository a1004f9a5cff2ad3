import { reactive, ref, shallowRef } from 'vue'
import { isMobile } from '@/services/auth/smsCode'
import { feedback } from '@/services/feedback/feedback'
import { resolveImageUrl } from '@/services/media/imageUrls'
import { newestOnly } from '@/services/newestOnly'
import { profileApi, type CaptchaImage } from '@/services/profile/api'
import { toText } from '@/services/values/fields'
import { useCountdown } from './useCountdown'

/**
 * The code by which a member proves a number before the account changes. The server sends it only to those who
 * can read its picture.
 */
export function useGuardedSms(type: 5 | 6) {
  const form = reactive({ mobile: '', captcha: '', code: '' })
  const captcha = shallowRef<CaptchaImage>({})
  const isSending = ref(false)
  const { left: secondsLeft, start, stop: stopCountdown } = useCountdown(60)
  const beginLoad = newestOnly()

  async function loadCaptcha(): Promise<void> {
    const isNewest = beginLoad()
    try {
      const { data } = await profileApi.captcha()
      if (isNewest()) captcha.value = data ?? {}
    } catch (error) {
      if (isNewest()) feedback.failure(error, '获取图形验证码失败')
    }
  }

  function open(mobile: string): void {
    Object.assign(form, { mobile, captcha: '', code: '' })
    void loadCaptcha()
  }

  async function send(): Promise<void> {
    if (isSending.value || secondsLeft.value) return
    if (!isMobile(form.mobile)) return feedback.toast('请输入正确的手机号码')
    if (!form.captcha) return feedback.toast('请输入图形验证码')
    isSending.value = true
    try {
      const { mobile, captcha: img_code } = form
      await profileApi.sendSms({ type, mobile, img_code, img_key: toText(captcha.value.key) })
      feedback.toast('验证码已发送')
      start()
    } catch (error) {
      feedback.failure(error, '验证码发送失败')
      form.captcha = ''
      void loadCaptcha()
    }
    isSending.value = false
  }

  const captchaImage = () => resolveImageUrl(toText(captcha.value.blob))

  return { form, captchaImage, isSending, secondsLeft, stopCountdown, open, loadCaptcha, send }
}
