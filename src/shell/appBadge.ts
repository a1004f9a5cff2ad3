import { suppliedService } from './host/supplied'

/**
 * The number on the app's icon; 0 takes it away. Browsers have icons of installed apps only, and some phones allow
 * no number: nothing fails for want of it.
 */
export function setAppBadge(count: number): void {
  const service = suppliedService('push')
  if (!service) return void navigator.setAppBadge?.(count).catch(() => {})
  try {
    service.setBadge?.(count)
  } catch {
    // The tab bar shows it too.
  }
}
