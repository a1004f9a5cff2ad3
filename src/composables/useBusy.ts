import { ref } from 'vue'
import { feedback } from '@/services/feedback/feedback'

/**
 * One task at a time, for a button that talks to the server:
 *
 *     const { isBusy, run } = useBusy()
 *     const block = () => run(() => api.block(id), '屏蔽失败')
 *     // <AppButton :loading="isBusy" @click="block">
 */
export function useBusy() {
  const isBusy = ref(false)

  /** True when it is done. Why it failed has been told: in the error's own words, or as given. */
  async function run(task: () => Promise<unknown>, failure: string): Promise<boolean> {
    if (isBusy.value) return false
    isBusy.value = true
    try {
      await task()
      return true
    } catch (error) {
      feedback.failure(error, failure)
      return false
    } finally {
      isBusy.value = false
    }
  }

  return { isBusy, run }
}
