import { appMonitor } from '@/services/tracking/appMonitor'

/** Records what members do on the home tab, beside what its controls report by themselves. */
export function markHome(key: string, action: string): void {
  void appMonitor.markAction('首页', `index.${key}`, action)
}
