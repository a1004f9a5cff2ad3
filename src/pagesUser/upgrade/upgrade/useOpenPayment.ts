import { ref, watch } from 'vue'
import { isPaymentUnderWay } from '@/services/membership/openPayments'
import { currentMemberId } from '@/services/profile/memberId'
import { newestOnly } from '@/services/sessionGeneration'
import { onHide, onShow, onUnload } from '@/shell/pages/page'

const pause = 5000

/** Whether the member's money is still on its way. It is followed while the page is on top. */
export function useOpenPayment(onArrival: () => unknown) {
  const isPaying = ref(false)
  const begin = newestOnly()
  let timer: ReturnType<typeof setTimeout> | undefined

  async function follow(): Promise<void> {
    const isNewest = begin()
    clearTimeout(timer)
    const isOpen = await isPaymentUnderWay()
    if (!isNewest()) return
    if (isPaying.value && !isOpen) onArrival()
    isPaying.value = isOpen
    if (isOpen) timer = setTimeout(follow, pause)
  }

  function stop(): void {
    begin()
    clearTimeout(timer)
  }

  onShow(follow)
  watch(currentMemberId, follow)
  onHide(stop)
  onUnload(stop)
  return isPaying
}
