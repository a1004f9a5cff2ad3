import { activityApi, type PayType } from '@/services/activities/api'
import { notePayment, readMembershipStatus } from '@/services/membership/openPayments'
import { buildUrl } from '@/services/navigation'
import type { PagePath } from '@/services/routes'
import { firstPresent, toText, type Id } from '@/services/values/fields'
import type { PageQuery } from '@/shell/pages/types'

export interface PaymentOrder {
  id: Id
  amount: string
  created_at: string
  /** "no_pay", "pay_wait_audit", "success" or "closed"; empty when the server doesn't tell. */
  status: string
  /** The activity that is paid for. */
  contentId?: Id
  /** Shows what is paid for; empty when that is unknown. */
  detailUrl: PagePath | ''
}

export interface PaymentKind {
  /** Finds the order that the page's address names. */
  read(query: PageQuery): Promise<PaymentOrder>
  detailText: string
  paidText: string
  /** Shows transfers that wait for their review. */
  reviewUrl: PagePath
  /**
   * Keeps on the phone that a payment begins, where no call lists the orders. The answer is for one of which the phone is
   * told that it failed.
   */
  note?(order_id: Id, pay_type?: PayType): () => void
}

const upgradeUrl = '/pagesUser/upgrade/upgrade'

/** What can be paid for, by the name that the page's address gives it. */
export const paymentKinds: Readonly<Record<string, PaymentKind>> = {
  activity: {
    async read({ id }) {
      if (!id) throw new Error('缺少活动报名参数')
      const { order, pay_price, created_at, activity } = (await activityApi.applyDetail(id)).data ?? {}
      if (!order?.id) throw new Error('未找到支付订单')
      const contentId = firstPresent(activity?.content_id)
      return {
        id: order.id,
        amount: toText(firstPresent(order.pay_price, pay_price)),
        created_at: toText(created_at),
        status: toText(order.pay_status),
        contentId,
        detailUrl: contentId ? buildUrl('/pagesContacts/index/activity/activityDetail', { id: contentId }) : '',
      }
    },
    detailText: '活动详情',
    paidText: '支付成功，报名已生效',
    reviewUrl: '/pagesContacts/index/activity/myActivity',
  },
  /** A membership. */
  combo: {
    async read({ order_id, created_at, pay_price = '' }) {
      if (!order_id || !created_at) throw new Error('缺少套餐订单参数')
      const status = await readMembershipStatus(order_id).catch(() => '')
      return { id: order_id, amount: pay_price, created_at, status, detailUrl: upgradeUrl }
    },
    detailText: '套餐详情',
    paidText: '支付成功!',
    reviewUrl: upgradeUrl,
    note: notePayment,
  },
}
