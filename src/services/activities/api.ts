import { formApi } from '@/services/catalog/api'
import { readContent } from '@/services/feed/contentApi'
import { walletRankingApi } from '@/services/rankings/api'
import { apiPath } from '@/services/request/apiPath'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import { untilAnswered } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id, Numeric } from '@/services/values/fields'
import type { ActivityApplication, ActivityRecord } from './records'

/** The ways to pay online. */
export type PayType = 'weixin' | 'ali'

interface SignUp {
  content_id: Id
  name: string
  company_name: string
  job: string
  group: string
  /** Points that pay for a part of the fee; empty for none. */
  tavlo_val: string
}

/** Activities, taking part in them, and paying for it. */
export const activityApi = {
  list: (params: QueryParams, options?: CallOptions) =>
    requestClient.get<ServerPage<ActivityRecord>>('/activity/list', params, options),
  applyList: (params: QueryParams) =>
    requestClient.get<ServerPage<ActivityApplication>>('/activity/apply/list', params),
  detail: (id: Id, options?: CallOptions) => readContent<ActivityRecord>(id, {}, options),
  userList: (params: QueryParams) =>
    requestClient.get<ServerPage<ActivityRecord>>('/activity/user/list', params),
  /** The activity as its author edits it. */
  userDetail: async (id: Id) =>
    requestClient.get<ActivityRecord>(apiPath`/activity/detail/${id}`),
  applyCharge: (body: Pick<SignUp, 'content_id' | 'tavlo_val'>) =>
    requestClient.post<Fields<{ pay_price: Numeric }>>('/activity/apply/charge', body),
  apply: (body: SignUp) =>
    requestClient.post<Fields<{ id: Id }>>('/activity/apply/add', body),
  applyDetail: async (id: Id) =>
    requestClient.get<ActivityApplication>(apiPath`/activity/apply/detail/${id}`),
  cancelApply: (body: { apply_id: Id; reason: string }) =>
    requestClient.post('/activity/apply/cancel', body),
  create: (activity: object) => requestClient.post('/activity/user/add', activity),
  update: (id: Id, activity: object) =>
    untilAnswered(async () => requestClient.post(apiPath`/activity/user/edit/${id}`, activity)),
  delete: async (id: Id) => requestClient.delete(apiPath`/activity/user/${id}`),
  regions: (parentId: Id, options?: CallOptions) =>
    formApi.regions({ parent_id: parentId }, options),
  /** The platform's own account, entry by entry. */
  offlinePayInfo: () =>
    requestClient.get<Fields<{ key: string; value: string }>[]>('/pay/offline/info'),
  balanceDetail: walletRankingApi.balanceDetail,
  offlinePay: (order: { order_id: Id; pay_account: string; offline_pay_img: string }) =>
    requestClient.post('/pay/offline', order),
  /** Answers what the payment call needs. */
  onlinePay: (order: { order_id: Id; pay_type: PayType; client_type: 'app' }) =>
    requestClient.post('/pay/online', order),
  /** A transfer from a bank has no type. */
  checkPay: (order: { order_id: Id; pay_type?: PayType }) =>
    requestClient.post<Fields<{ pay_status: string }>>('/pay/check', order),
  /** No call reads whether somebody has checked in. */
  sign: (body: { content_id: Id }) =>
    untilAnswered(() => requestClient.post('/activity/apply/share/sign', body)),
  createLottery: (body: { activity_id: Id }) =>
    requestClient.post<Fields<{ url: string }>>('/activity/lottery/create', body),
  lotterySignIn: (body: { name: string; phone: string; icon: string; activity_lottery_id?: Id }) =>
    untilAnswered(() =>
      requestClient.post<Fields<{ user: Fields<{ lottery_code: Id; position: Id }> }>>(
        '/activity/lottery/user/sign-in',
        body,
      ),
    ),
}
