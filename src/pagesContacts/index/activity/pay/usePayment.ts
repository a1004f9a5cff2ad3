import { ref } from 'vue'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { useBusy } from '@/composables/useBusy'
import { activityApi, type PayType } from '@/services/activities/api'
import { feedback } from '@/services/feedback/feedback'
import { inDoubt, isLost } from '@/services/request/lostAnswer'
import { UnansweredError, untilBack } from '@/services/untilBack'
import type { Id } from '@/services/values/fields'
import { paymentService } from '@/shell/host/payment'
import { onBackPressed, usePage } from '@/shell/pages/page'
import { isConfirmed } from './confirmation'
import { paymentKinds } from './kinds'
import { onlineMethods, type OnlineMethod } from './methods'
import { useOrder } from './useOrder'

/** Pays for the order that the page's address names. */
export function usePayment() {
  const kind = paymentKinds[usePage().query.type || 'activity']
  const { settle, unlessSettled, isOver, ...shown } = useOrder(kind)
  const { order } = shown

  const { isBusy: isPaying, run } = useBusy()
  const isChecking = ref(false)
  /** The phone has reported a payment of which the server knows nothing yet. */
  const isDelayed = ref(false)

  async function payOnline(method: OnlineMethod): Promise<void> {
    const { payType, provider } = onlineMethods[method]
    const order_id = order.value!.id
    let orderInfo: unknown
    const isSent = await run(async () => {
      const sent = activityApi.onlinePay({ order_id, pay_type: payType, client_type: 'app' })
      orderInfo = (await sent.catch(unlessSettled))?.data
    }, '支付失败，请重试')
    // Whoever has left meanwhile doesn't want to pay any more.
    if (!isSent || isOver()) return
    const doubt = kind!.note?.(order_id, payType)
    const pay = async () => (await paymentService()).pay({ provider, orderInfo })
    const isReported = await run(async () => {
      await untilBack(pay, '已取消').catch(async (error) => {
        // Where the payment app tells nothing, the server has to know.
        if (error instanceof UnansweredError) return
        doubt?.()
        await unlessSettled(error)
      })
    }, '已取消')
    if (isReported && !isOver()) await confirm(order_id, payType)
  }

  async function confirm(order_id: Id, payType: PayType): Promise<void> {
    isChecking.value = true
    const isPaid = await isConfirmed(order_id, payType, () => !isOver())
    isChecking.value = false
    if (isPaid) await settle('success')
    else isDelayed.value = !isOver()
  }

  /** Takes what proves a transfer from the member's bank. */
  async function payByTransfer(proof: { pay_account: string; offline_pay_img: string }): Promise<void> {
    const order_id = order.value!.id
    const doubt = kind!.note?.(order_id)
    try {
      await activityApi.offlinePay({ order_id, ...proof }).catch(unlessSettled)
    } catch (error) {
      if (!isLost(error)) doubt?.()
      // Of an order that no call lists, the server doesn't always tell that a transfer has come.
      if (doubt) inDoubt(error)
      throw error
    }
    await settle('pay_wait_audit')
  }

  useBackPressGuard(() => isChecking.value && !isOver())
  onBackPressed(() => isChecking.value && !isOver() && feedback.toast('正在查询支付结果,请等待'))

  return { ...shown, detailText: kind?.detailText, isPaying, isChecking, isDelayed, payOnline, payByTransfer }
}
