import { ref, shallowRef } from 'vue'
import { useBackPressGuard } from '@/composables/useBackPressGuard'
import { useBusy } from '@/composables/useBusy'
import { activityApi } from '@/services/activities/api'
import { failureText, feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop, navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { paymentService } from '@/shell/host/payment'
import { onBackPressed, onShow, onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { isConfirmed } from './confirmation'
import { paymentKinds, type PaymentOrder } from './kinds'
import { onlineMethods, type OnlineMethod, type PayType } from './methods'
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
  let isGone = false
  /** Leads on from an order that is settled. */
  let exit: (() => Promise<void>) | undefined

  async function load(): Promise<void> {
    if (!kind) return
    failure.value = ''
    try {
      const read = await kind.read(page.query)
      if (isGone) return
      order.value = read
      time.start(read.created_at)
    } catch (error) {
      failure.value = failureText(error, '支付信息加载失败')
    }
  }

  async function payOnline(method: OnlineMethod): Promise<void> {
    const { payType, provider } = onlineMethods[method]
    const order_id = order.value!.id
    let orderInfo: unknown
    const isSent = await run(async () => {
      orderInfo = (await activityApi.onlinePay({ order_id, pay_type: payType, client_type: 'app' })).data
    }, '支付失败，请重试')
    // Whoever has left meanwhile doesn't want to pay any more.
    if (!isSent || isGone) return
    const isReported = await run(async () => (await paymentService()).pay({ provider, orderInfo }), '已取消')
    if (isReported && !isGone) await confirm(order_id, payType)
  }

  async function confirm(order_id: Id, payType: PayType): Promise<void> {
    isChecking.value = true
    const isPaid = await isConfirmed(order_id, payType, () => !isGone)
    if (isGone) return
    isChecking.value = false
    isDelayed.value = !isPaid
    if (!isPaid) return
    feedback.toast(kind!.paidText, { icon: 'success' })
    await leaveBy(openDetail)
  }

  /** Another page may cover this one by now, which then is left when it is shown again. */
  async function leaveBy(way: () => Promise<void>): Promise<void> {
    exit = way
    if (topPage() === page) await way()
  }

  async function openDetail(): Promise<void> {
    const url = order.value?.detailUrl
    await (url ? navigation.returnTo(url) : leaveIfOnTop(page))
  }

  /** Payments that the platform reviews are shown elsewhere. */
  const openReview = () => leaveBy(() => navigation.replace(kind!.reviewUrl))

  onShow(() => (exit ?? load)())
  useBackPressGuard(() => isChecking.value)
  onBackPressed(() => isChecking.value && feedback.toast('正在查询支付结果,请等待'))
  onUnload(() => {
    isGone = true
    emit('updateActivity')
    const id = order.value?.contentId
    if (id) emit('content.updated', { id })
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
