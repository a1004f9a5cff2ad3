import { withTimeout } from '@/services/timeLimit'
import { toText } from '@/services/values/fields'
import { activityApi } from './api'

const patience = 3000

/** What the server has heard of an order: "no_pay", "pay_wait_audit" for a transfer, "success" or "closed". */
export async function readPayStatus(order: Parameters<typeof activityApi.checkPay>[0]): Promise<string> {
  const { data } = await withTimeout(() => activityApi.checkPay(order), '支付结果查询超时', patience)
  return toText(data?.pay_status)
}
