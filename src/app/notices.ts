import { inBackground } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { on } from '@/shell/events'

/** The code of notices and pushes comes once the first page stands; without a network it comes with that. */
export function connectNotices(): void {
  on('app.networkReady', () => inBackground(startNotices))
}

async function startNotices(): Promise<void> {
  await navigation.whenIdle()
  const services = await import('./noticeServices')
  services.startNotices()
}
