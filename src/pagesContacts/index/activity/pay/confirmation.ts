import type { PayType } from '@/services/activities/api'
import { readPayStatus } from '@/services/activities/payStatus'
import type { Id } from '@/services/values/fields'

const mostChecks = 10
const pause = 1000

/**
 * Asks the server whether it has heard of a payment that the phone reports: the payment company tells it on its own
 * way. Gives up after ten questions, and when nobody waits any more.
 */
export async function isConfirmed(order_id: Id, pay_type: PayType, isAwaited: () => boolean): Promise<boolean> {
  for (let count = 0; count < mostChecks; count++) {
    await new Promise((resolve) => setTimeout(resolve, pause))
    if (!isAwaited()) return false
    const status = await readPayStatus({ order_id, pay_type }).catch(() => '')
    if (status === 'success') return true
  }
  return false
}
