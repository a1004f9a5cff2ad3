import type { PayType } from '@/services/activities/api'

/** The ways to pay online, and what the server and the phone call them. */
export const onlineMethods = {
  wechat: { payType: 'weixin', provider: 'wxpay' },
  alipay: { payType: 'ali', provider: 'alipay' },
} as const satisfies Record<string, { payType: PayType; provider: string }>

export type OnlineMethod = keyof typeof onlineMethods
export type PayMethod = OnlineMethod | 'offline'

export const payMethods: readonly { value: PayMethod; label: string; icon: string }[] = [
  { value: 'wechat', label: '微信支付', icon: '/static/newapp/ic_pay_1.png' },
  { value: 'alipay', label: '支付宝支付', icon: '/static/newapp/ic_pay_2.png' },
  { value: 'offline', label: '线下支付', icon: '/static/newapp/ic_pay_3.png' },
]
