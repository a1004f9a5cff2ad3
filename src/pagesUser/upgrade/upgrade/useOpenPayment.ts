import { computed, ref, watch } from 'vue'
import { openPayment } from '@/services/membership/openPayments'
import { newestOnly } from '@/services/newestOnly'
import { currentMemberId } from '@/services/profile/memberId'
import { onHide, onShow, onUnload } from '@/shell/pages/page'

const pause = 5000

/** Whether the member's money is expected to arrive. What may still come of it is followed while the page is on top. */
export function useOpenPayment(onArrival: () => unknown) {
  const payment = ref<Awaited<ReturnType<typeof openPayment>>>()
  const begin = newestOnly()
  let timer: ReturnType<typeof setTimeout> | undefined

  async function follow(): Promise<void> {
    const isNewest = begin()
    clearTimeout(timer)
    const open = await openPayment()
    if (!isNewest()) return
    if (payment.value && !open) onArrival()
    payment.value = open
    if (open) timer = setTimeout(follow, pause)
  }

  function stop(): void {
    begin()
    clearTimeout(timer)
  }

  onShow(follow)
  watch(currentMemberId, follow)
  onHide(stop)
  onUnload(stop)
  return computed(() => payment.value === 'expected')
}
