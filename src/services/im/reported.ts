import { feedback } from '@/services/feedback/feedback'
import { appMonitor } from '@/services/tracking/appMonitor'

export interface ReportOptions {
  /** Leaves the member in peace when it fails. */
  silent?: boolean
}

/** For what pages only start: tells the member of a failure, and answers null then. */
export async function reportedImCall<T>(
  task: () => Promise<T>,
  operation: string,
  { silent = false }: ReportOptions = {},
): Promise<T | null> {
  try {
    return await task()
  } catch (error) {
    appMonitor.reportError(error, { module: 'imService', operation })
    if (!silent) feedback.failure(error, '聊天服务暂不可用')
    return null
  }
}
