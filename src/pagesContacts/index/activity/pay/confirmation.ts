import { activityApi } from '@/services/activities/api'
import { withTimeout } from '@/services/timeLimit'
import type { Id } from '@/services/values/fields'
import type { PayType } from './methods'

const mostChecks = 10
const pause = 1000
const longestCheck = 3000

/**
 * Asks the server whether it has heard of a payment that the phone reports: the payment company tells it on its own
 * way. Gives up after ten questions, and when nobody waits any more.
 */
export async function isConfirmed(order_id: Id, pay_type: PayType, isAwaited: () => boolean): Promise<boolean> {
  for (let count = 0; count < mostChecks; count++) {
    await new Promise((resolve) => setTimeout(resolve, pause))
    if (!isAwaited()) return false
    const check = () => activityApi.checkPay({ order_id, pay_type })
    const answer = await withTimeout(check, '支付结果查询超时', longestCheck).catch(() => undefined)
    if (answer?.data?.pay_status === 'success') return true
  }
  return false
}
