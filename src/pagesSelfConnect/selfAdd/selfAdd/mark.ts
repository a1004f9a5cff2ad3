import { appMonitor } from '@/services/tracking/appMonitor'

/** Records a step of adding or editing a contact. */
export function mark(key: string, action: string, page = 'selfAdd'): void {
  void appMonitor.markAction(page, `selfAdd${key}`, action)
}
