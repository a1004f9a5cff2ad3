/*
 * Holds the form of a prize draw and sends it. The form fills itself from the stored profile,
 * chooseAvatar replaces the picture through an upload, and signIn checks the fields before it
 * sends them and puts the answer into place. Upload and sign-in share one busy state, which the
 * guard of the back press reads as well.
 */
import { reactive, shallowRef, watch } from 'vue'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { useBusy } from '@/composables/useBusy'
import { activityApi } from '@/services/activities/api'
import { feedback } from '@/services/feedback/feedback'
import { fullSizeWechatAvatar, mediaPathOf } from '@/services/media/records'
import { chooseSingleImage } from '@/services/mediaPicker'
import { currentMemberId } from '@/services/profile/memberId'
import { uploadLotteryAvatar } from '@/services/upload/storageUpload'
import { toText, type Id } from '@/services/values/fields'
import { store } from '@/store'

export interface LotteryPlace {
  code: string
  /** Empty where the guest has none. */
  table: string
}

/** Who takes part in a prize draw, and what the guest gets for it: a code and a table. */
export function useLotterySignIn() {
  const form = reactive({ name: '', phone: '', icon: '' })
  const place = shallowRef<LotteryPlace>()
  const { isBusy, run } = useBusy()
  useBackPressGuard(() => isBusy.value)

  /** The profile may come late: what the guest has typed by then stays. */
  watch(
    () => store.state.user.profile,
    (profile) => {
      // Fills a field only while it is empty: a typed name stays, and an empty phone takes the
      // profile's phone or else its mobile number.
      form.name ||= toText(profile?.name)
      form.phone ||= toText(profile?.phone || profile?.mobile)
      form.icon ||= fullSizeWechatAvatar(mediaPathOf(profile?.icon))
    },
    { immediate: true },
  )

  function chooseAvatar(): Promise<unknown> {
    return chooseSingleImage({ success: uploadAvatar, fail: () => feedback.toast('选择图片失败') })
  }

  function uploadAvatar(path: string): Promise<boolean> {
    const upload = () => uploadLotteryAvatar(path, currentMemberId())
    // The icon changes after the upload has succeeded, so a failed one leaves the old picture.
    return run(async () => (form.icon = await feedback.withLoading('上传中...', upload)), '上传失败')
  }

  /** True once the guest has a place. */
  async function signIn(lotteryId?: Id): Promise<boolean> {
    const fault = faultOf(form)
    if (fault) feedback.toast(fault)
    // A fault ends here with false, before anything is sent.
    return !fault && run(() => feedback.withLoading('签到中...', () => send(lotteryId)), '签到失败')
  }

  async function send(lotteryId?: Id): Promise<void> {
    const { data } = await activityApi.lotterySignIn({ ...form, activity_lottery_id: lotteryId })
    const { lottery_code, position } = data?.user ?? {}
    place.value = { code: toText(lottery_code), table: toText(position) }
  }

  return { form, place, chooseAvatar, signIn }
}

function faultOf({ name, phone }: { name: string; phone: string }): string {
  if (!name.trim()) return '请输入姓名'
  // The phone may be left out. The digits are tested untrimmed, so eleven digits after a blank are
  // refused.
  return phone.trim() && !/^\d{11}$/.test(phone) ? '请输入正确的11位手机号码' : ''
}
