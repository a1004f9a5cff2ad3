import { appMonitor } from '@/services/tracking/appMonitor'

/** Records what members do in their inbox, beside what its controls report by themselves. */
export function markMessages(key: string, action: string): void {
  void appMonitor.markAction('消息', `communicate.${key}`, `消息-${action}`)
}
