import { ShellError } from '../errors'
import { sendRequest } from '../http'
import type { PaymentRequest, PaymentService } from './payment'
import { askSystemPrompt } from './systemPrompt'

/** What the local backend answers for an order. */
interface LocalOrder {
  order_id: number
  title: string
  pay_price: string
}

const apps: Record<PaymentRequest['provider'], string> = { wxpay: '微信支付', alipay: '支付宝' }

/** No money moves: the local backend is told what a payment company would tell a real one. */
export const simulatedPayment: PaymentService = {
  async pay({ provider, orderInfo }) {
    const { order_id, title, pay_price } = orderInfo as LocalOrder
    const outcome = await askSystemPrompt({
      title: apps[provider],
      text: `${title}\n¥${pay_price}`,
      answers: { paid: '付款', late: '付款，但到账很慢', cancelled: '取消', failed: '付款失败' },
    })
    if (outcome === 'cancelled') throw new ShellError('requestPayment:fail cancel', '已取消支付')
    if (outcome === 'failed') throw new ShellError('requestPayment:fail', '付款失败，请换一种支付方式')
    const { data } = await sendRequest({ url: '/front/local/payment', method: 'POST', data: { order_id, outcome } })
    const { message: refusal } = data as { message?: string }
    if (refusal) throw new ShellError('requestPayment:fail', refusal)
    return { errMsg: 'requestPayment:ok' }
  },
}
