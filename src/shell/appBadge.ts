import { suppliedService } from './host/supplied'

/** The number on the app's icon; 0 takes it away. Browsers have icons of installed apps only. */
export function setAppBadge(count: number): void {
  const service = suppliedService('push')
  if (service) return service.setBadge?.(count)
  void navigator.setAppBadge?.(count).catch(() => {})
}
