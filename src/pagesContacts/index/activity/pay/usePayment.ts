import { ref, shallowRef } from 'vue'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { useBusy } from '@/composables/useBusy'
import { activityApi } from '@/services/activities/api'
import { failureText, feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop, navigation } from '@/services/navigation'
import { emit } from '@/shell/events'
import { paymentService } from '@/shell/host/payment'
import { onBackPressed, onShow, onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { isConfirmed } from './confirmation'
import { paymentKinds, type PaymentOrder } from './kinds'
import { onlineMethods, type OnlineMethod } from './methods'
import { useTimeToPay } from './useTimeToPay'

/** The order that the page's address names, and its payment. */
export function usePayment() {
  const page = usePage()
  const kind = paymentKinds[page.query.type || 'activity']
  const order = shallowRef<PaymentOrder>()
  /** Why there is nothing to pay. */
  const failure = ref('')
  const time = useTimeToPay()

  const { isBusy: isPaying, run } = useBusy()
  const isChecking = ref(false)
  /** The phone has reported a payment of which the server knows nothing yet. */
  const isDelayed = ref(false)
  let [isPaid, isGone] = [false, false]

  async function load(): Promise<void> {
    if (!kind) return
    failure.value = ''
    try {
      order.value = await kind.read(page.query)
      time.start(order.value.created_at)
    } catch (error) {
      failure.value = failureText(error, '支付信息加载失败')
    }
  }

  async function payOnline(method: OnlineMethod): Promise<void> {
    const { payType, provider } = onlineMethods[method]
    const order_id = order.value!.id
    const isReported = await run(async () => {
      const { data } = await activityApi.onlinePay({ order_id, pay_type: payType, client_type: 'app' })
      await (await paymentService()).pay({ provider, orderInfo: data })
    }, '已取消')
    if (!isReported || isGone) return
    isChecking.value = true
    isPaid = await isConfirmed(order_id, payType, () => !isGone)
    if (isGone) return
    isChecking.value = false
    isDelayed.value = !isPaid
    if (!isPaid) return
    feedback.toast(kind!.paidText, { icon: 'success' })
    if (topPage() === page) await openDetail()
  }

  async function openDetail(): Promise<void> {
    const url = order.value?.detailUrl
    await (url ? navigation.returnTo(url) : leaveIfOnTop(page))
  }

  /** Payments that the platform reviews are shown elsewhere. */
  async function openReview(): Promise<void> {
    if (topPage() === page) await navigation.replace(kind!.reviewUrl)
  }

  // Another page may have covered this one while the payment was confirmed.
  onShow(() => (isPaid ? openDetail() : load()))
  useBackPressGuard(() => isChecking.value)
  onBackPressed(() => isChecking.value && feedback.toast('正在查询支付结果,请等待'))
  onUnload(() => {
    isGone = true
    if (!isChecking.value) emit('updateActivity')
  })

  return {
    detailText: kind?.detailText,
    order,
    failure,
    time,
    isPaying,
    isChecking,
    isDelayed,
    load,
    payOnline,
    openDetail,
    openReview,
  }
}
