import { Refusal } from '../refusal'
import type { Member } from './member'
import { later } from './schedule'
import { minute, second, timeText } from './time'
import type { World } from './world'

/** What a member has to pay for: an activity, or a membership. */
export interface Order {
  id: number
  kind: 'activity' | 'combo'
  user_id: number
  /** What the payment app shows. */
  title: string
  /** Yuan, as in "128.00". */
  pay_price: string
  pay_status: 'no_pay' | 'pay_wait_audit' | 'success' | 'closed'
  /** The payment company has the money, of which the server is still to hear. */
  isOnItsWay?: boolean
  /** What proves a transfer from a bank. */
  voucher?: Voucher
  created_at: string
  /** Why nobody should pay any more, though the order is open. */
  objection?: () => string | undefined
  whenPaid: () => void
  /** Nobody has paid in time, or the money went back. */
  whenClosed: (reason: string) => void
}

interface Voucher {
  pay_account: string
  offline_pay_img: string
}

/** Kept apart from the ids of applications, so that one isn't taken for the other. */
export const firstOrderId = 500_001

const timeToPay = 30 * minute
const timeToReview = 20 * second
/** Longer than the app asks for the outcome. */
const lateConfirmation = 15 * second

type NewOrder = Omit<Order, 'id' | 'user_id' | 'pay_status' | 'created_at' | 'voucher'>

export function placeOrder(world: World, member: Member, order: NewOrder): Order {
  const placed = world.orders.add({
    ...order,
    pay_price: Number(order.pay_price).toFixed(2),
    user_id: member.id,
    pay_status: 'no_pay',
    created_at: timeText(world.now()),
  })
  later(world, timeToPay, () => isUnpaid(placed) && closeOrder(placed, '超时未支付'))
  return placed
}

const refusals = {
  pay_wait_audit: '支付凭证审核中，请勿重复支付',
  success: '订单已支付',
  closed: '订单已关闭，请重新下单',
}

export function checkPayable({ pay_status, isOnItsWay, objection }: Order): void {
  if (pay_status !== 'no_pay') throw new Refusal(refusals[pay_status])
  if (isOnItsWay) throw new Refusal('支付结果确认中，请勿重复支付')
  const reason = objection?.()
  if (reason) throw new Refusal(reason)
}

export function confirmPayment(order: Order): void {
  if (!isOpen(order)) return
  order.pay_status = 'success'
  order.whenPaid()
}

export function confirmPaymentLate(world: World, order: Order): void {
  order.isOnItsWay = true
  later(world, lateConfirmation, () => confirmPayment(order))
}

/** The platform accepts each voucher after a while, unless a developer was quicker to refuse it. */
export function payByTransfer(world: World, order: Order, voucher: Voucher): void {
  checkPayable(order)
  Object.assign(order, { pay_status: 'pay_wait_audit', voucher })
  later(world, timeToReview, () => confirmPayment(order))
}

/** Money that was paid goes back. */
export function closeOrder(order: Order, reason: string): void {
  if (order.pay_status === 'closed') return
  order.pay_status = 'closed'
  order.whenClosed(reason)
}

const isUnpaid = ({ pay_status, isOnItsWay }: Order) => pay_status === 'no_pay' && !isOnItsWay

const isOpen = ({ pay_status }: Order) => pay_status === 'no_pay' || pay_status === 'pay_wait_audit'
