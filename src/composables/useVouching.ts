import { ref, shallowRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { proveApi, type AuthInfo } from '@/services/profile/proveApi'
import { readShareId } from '@/services/share/shareIds'

/** Lets a member vouch for whoever sent them a link, which names the applicant by an encoded id. */
export function useVouching(encodedId: string) {
  const applicant = shallowRef<AuthInfo | null>(null)
  const isLoading = ref(false)
  const isVouching = ref(false)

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
    if (isVouching.value) return false
    const id = Number(readShareId(encodedId))
    if (!id) {
      feedback.toast('链接已失效，请联系好友重新分享')
      return false
    }
    isVouching.value = true
    try {
      await feedback.withLoading('提交中...', () => proveApi.proveFor(id))
      feedback.toast(success)
      return true
    } catch (error) {
      feedback.failure(error, '操作失败')
      return false
    } finally {
      isVouching.value = false
    }
  }

  return { applicant, isLoading, isVouching, load, vouch }
}
