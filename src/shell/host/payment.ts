import { ShellError } from '../errors'
import { simulation } from './simulation'
import { suppliedService } from './supplied'

export interface PaymentRequest {
  /** The app that the member pays with. */
  provider: 'wxpay' | 'alipay'
  /** What the app server has answered for the order, unchanged. */
  orderInfo: unknown
}

/**
 * Paying by other apps on the phone. It resolves once the payment app reports success, which the server may hear of
 * later. A failure's `errMsg` tells a cancelled payment from a failed one.
 */
export interface PaymentService {
  pay(request: PaymentRequest): Promise<unknown>
}

declare module './supplied' {
  interface HostServices {
    payment: PaymentService
  }
}

const missingService: PaymentService = {
  pay: async () => {
    throw new ShellError('requestPayment:fail not supported', '此设备不支持在线支付')
  },
}

export async function paymentService(): Promise<PaymentService> {
  const supplied = suppliedService('payment')
  if (supplied) return supplied
  return simulation ? (await simulation.payment()).simulatedPayment : missingService
}
