import { feedback } from '@/services/feedback/feedback'
import { loadUnreadList } from '@/services/notices/badges'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'

/** Says so when it fails: the categories keep what they have. */
export const loadMessages = sharedInSession(async (): Promise<void> => {
  const isCurrent = noteSession()
  try {
    await loadUnreadList()
  } catch (error) {
    if (!isCurrent()) return
    appMonitor.reportError(error, { page: 'pages/message/index', operation: 'loadMessages' })
    feedback.failure(error, '消息加载失败')
  }
})
