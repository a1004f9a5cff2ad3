import { ref, shallowRef } from 'vue'
import { failureText, feedback } from '@/services/feedback/feedback'
import { leaveIfOnTop, navigation } from '@/services/navigation'
import { unlessDone } from '@/services/request/lostAnswer'
import { emit } from '@/shell/events'
import { onShow, onUnload, usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import type { PaymentKind, PaymentOrder } from './kinds'
import { useTimeToPay } from './useTimeToPay'

interface Exit {
  text?: string
  icon?: 'success'
  way: () => Promise<void>
}

/** The order that the page's address names. Once it is settled, the page leads on from it. */
export function useOrder(kind: PaymentKind | undefined) {
  const page = usePage()
  const order = shallowRef<PaymentOrder>()
  /** Why there is nothing to pay. */
  const failure = ref('')
  const time = useTimeToPay()
  let isGone = false
  const exit = shallowRef<Exit>()

  /** By the states in which nobody has to pay any more. */
  const exits: Record<string, Exit | undefined> = {
    success: { text: kind?.paidText, icon: 'success', way: openDetail },
    pay_wait_audit: { way: () => navigation.returnTo(kind!.reviewUrl) },
    closed: { text: '订单已关闭', way: () => leaveIfOnTop(page) },
  }

  async function openDetail(): Promise<void> {
    const url = order.value?.detailUrl
    await (url ? navigation.returnTo(url) : leaveIfOnTop(page))
  }

  /** Another page may cover this one by now, which then is left when it is shown again. */
  async function settle(status: string): Promise<void> {
    const next = exits[status]
    if (!next || exit.value || isGone) return
    exit.value = next
    if (next.text) feedback.toast(next.text, { icon: next.icon })
    if (topPage() === page) await next.way()
  }

  async function read(): Promise<PaymentOrder> {
    const answer = await kind!.read(page.query)
    if (isGone) return answer
    order.value = answer
    time.start(answer.created_at)
    await settle(answer.status)
    return answer
  }

  async function load(): Promise<void> {
    if (!kind) return
    failure.value = ''
    try {
      await read()
    } catch (error) {
      failure.value = failureText(error, '支付信息加载失败')
    }
  }

  /**
   * Passes on why a payment failed if it did: payment apps tell that to members who have paid, too, and answers are
   * lost.
   */
  const unlessSettled = (error: unknown): Promise<void> =>
    unlessDone(error, async () => exits[(await read()).status] !== undefined)

  onShow(() => (exit.value?.way ?? load)())
  onUnload(() => {
    isGone = true
    emit('updateActivity')
    const id = order.value?.contentId
    if (id) emit('content.updated', { id })
  })

  return {
    order,
    failure,
    time,
    load,
    settle,
    unlessSettled,
    openDetail,
    /** The order is settled, or the member has left it. */
    isOver: () => exit.value !== undefined || isGone,
  }
}
