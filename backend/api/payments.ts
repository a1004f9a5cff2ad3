import { Refusal } from '../refusal'
import { checkPayable, payByTransfer, type Order } from '../world/order'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, textOf } from './fields'

/** The platform's own account. */
const account = {
  OFFLINE_PAY_ACCOUNT: '广州塔弗洛信息科技有限公司',
  OFFLINE_PAY_CARD_BANK: '羊城银行珠江新城支行',
  OFFLINE_PAY_CARD_NUMBER: '6200 0000 8333 1234',
}

export function paymentsApi(front: Backend): void {
  front.get('/pay/offline/info', (c) =>
    answer(c, Object.entries(account).map(([key, value]) => ({ key, value }))),
  )

  /** What the phone's payment app is given. */
  front.post('/pay/online', async (c) => {
    const order = ownOrder(c, (await bodyOf(c)).order_id)
    checkPayable(order)
    const { id: order_id, title, pay_price } = order
    return answer(c, { order_id, title, pay_price })
  })

  front.post('/pay/check', async (c) => {
    const { pay_status } = ownOrder(c, (await bodyOf(c)).order_id)
    return answer(c, { pay_status })
  })

  front.post('/pay/offline', async (c) => {
    const body = await bodyOf(c)
    const order = ownOrder(c, body.order_id)
    const [pay_account, offline_pay_img] = [textOf(body.pay_account), textOf(body.offline_pay_img)]
    if (!pay_account || !offline_pay_img) throw new Refusal('请填写支付账号并上传支付凭证')
    payByTransfer(c.var.world, order, { pay_account, offline_pay_img })
    return answer(c, null, '提交成功')
  })
}

function ownOrder(c: Call, id: unknown): Order {
  const member = memberOf(c)
  const order = c.var.world.orders.get(id)
  if (order?.user_id !== member.id) throw new Refusal('订单不存在')
  return order
}
