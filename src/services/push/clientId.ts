import { withTimeout } from '@/services/timeLimit'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { readPushClientId } from '@/shell/host/push'

/** By which the push service finds this phone; "" when it does not say so soon. */
export async function getPushClientId(): Promise<string> {
  try {
    return await withTimeout(readPushClientId, '推送标识获取超时', 3000)
  } catch (error) {
    reportScopedError(error, 'push.clientId')
    return ''
  }
}
