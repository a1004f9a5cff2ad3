import { apiPath } from '@/services/request/apiPath'
import { requestClient, type CallOptions, type QueryParams } from '@/services/request/client'
import type { Id } from '@/services/values/fields'

/** Activities, taking part in them, and paying for it. */
export const activityApi = {
  list: (params: QueryParams, options?: CallOptions) =>
    requestClient.get('/activity/list', params, options),
  applyList: (params: QueryParams) => requestClient.get('/activity/apply/list', params),
  detail: async (id: Id, options?: CallOptions) =>
    requestClient.get(apiPath`/content/detail/${id}`, {}, options),
  userList: (params: QueryParams) => requestClient.get('/activity/user/list', params),
  /** The activity as its author edits it. */
  userDetail: async (id: Id) => requestClient.get(apiPath`/activity/detail/${id}`),
  applyCharge: (body: object) => requestClient.post('/activity/apply/charge', body),
  apply: (body: object) => requestClient.post('/activity/apply/add', body),
  applyDetail: async (id: Id) => requestClient.get(apiPath`/activity/apply/detail/${id}`),
  cancelApply: (body: object) => requestClient.post('/activity/apply/cancel', body),
  create: (activity: object) => requestClient.post('/activity/user/add', activity),
  update: async (id: Id, activity: object) =>
    requestClient.post(apiPath`/activity/user/edit/${id}`, activity),
  delete: async (id: Id) => requestClient.delete(apiPath`/activity/user/${id}`),
  regions: (parentId: Id, options?: CallOptions) =>
    requestClient.get('/region/list', { parent_id: parentId }, options),
  offlinePayInfo: () => requestClient.get('/pay/offline/info'),
  balanceDetail: () => requestClient.get('/user/balance/detail'),
  offlinePay: (order: object) => requestClient.post('/pay/offline', order),
  /** Answers what the payment call needs. */
  onlinePay: (order: object) => requestClient.post('/pay/online', order),
  checkPay: (order: object) => requestClient.post('/pay/check', order),
  sign: (body: object) => requestClient.post('/activity/apply/share/sign', body),
  createLottery: (body: object) => requestClient.post('/activity/lottery/create', body),
  lotterySignIn: (body: object) => requestClient.post('/activity/lottery/user/sign-in', body),
}
