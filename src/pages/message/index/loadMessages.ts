import { feedback } from '@/services/feedback/feedback'
import { setSystemRows } from '@/services/notices/badges'
import { notificationCenter } from '@/services/notices/center'
import { toSystemMessageRows } from '@/services/notices/records'
import { noteSession, sharedInSession } from '@/services/sessionGeneration'
import { appMonitor } from '@/services/tracking/appMonitor'
import { store } from '@/store'

/** Asks what the member has not been told of yet. */
export const loadMessages = sharedInSession(async (): Promise<void> => {
  if (!store.getters['session/authenticated']) return
  const isCurrent = noteSession()
  try {
    const answer = await notificationCenter.sync()
    if (answer && isCurrent()) setSystemRows(toSystemMessageRows(answer.data))
  } catch (error) {
    if (!isCurrent()) return
    appMonitor.reportError(error, { page: 'pages/message/index', operation: 'loadMessages' })
    feedback.failure(error, '消息加载失败')
  }
})
