import type { Backend } from '../api/context'
import { bodyOf, textOf } from '../api/fields'
import { Refusal } from '../refusal'
import { checkPayable, confirmPayment, confirmPaymentLate } from '../world/order'

/**
 * Plays the payment company, which tells the server that an order is paid: at once, or "late". It takes no money for
 * an order that was closed while the member looked at the payment app.
 */
export function paymentTools(front: Backend): void {
  front.post('/local/payment', async (c) => {
    const { order_id, outcome } = await bodyOf(c)
    const order = c.var.world.orders.get(order_id)
    if (!order) throw new Refusal(`没有订单“${textOf(order_id)}”`)
    if (!order.isOnItsWay) checkPayable(order)
    if (outcome === 'late') confirmPaymentLate(c.var.world, order)
    else confirmPayment(order)
    return c.json({ pay_status: order.pay_status })
  })
}
