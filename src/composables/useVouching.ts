import { ref, shallowRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { proveApi, type AuthInfo } from '@/services/profile/proveApi'
import { readShareId } from '@/services/share/shareIds'
import { useBusy } from './useBusy'

/** Lets a member vouch for whoever sent them a link, which names the applicant by an encoded id. */
export function useVouching(encodedId: string) {
  const applicant = shallowRef<AuthInfo | null>(null)
  const isLoading = ref(false)
  const { isBusy: isVouching, run } = useBusy()

  async function load(): Promise<void> {
    isLoading.value = true
    try {
      const { data } = await proveApi.authInfo(encodedId)
      if (!data?.id) throw new Error('没有找到申请人，请稍后重试')
      applicant.value = data
    } finally {
      isLoading.value = false
    }
  }

  /** True when the server has taken it. */
  async function vouch(success: string): Promise<boolean> {
    const id = Number(readShareId(encodedId))
    if (!id) {
      feedback.toast('链接已失效，请联系好友重新分享')
      return false
    }
    const isDone = await run(() => feedback.withLoading('提交中...', () => proveApi.proveFor(id)), '操作失败')
    if (isDone) feedback.toast(success)
    return isDone
  }

  return { applicant, isLoading, isVouching, load, vouch }
}
