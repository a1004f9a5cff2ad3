import { inBackground } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { on } from '@/shell/events'
import { idle } from '@/shell/idle'
import { opening } from '@/shell/opening'
import { store } from '@/store'

/** The code of notices and pushes comes once the first page stands; without a network it comes with that. */
export function connectNotices(): void {
  on('app.networkReady', () => inBackground(loadNotices))
}

async function loadNotices(): Promise<void> {
  await navigation.whenIdle()
  // Guests get hardly any.
  if (!store.state.session.accessToken) await opening.then(idle)
  const { startNotices } = await import('./noticeServices')
  startNotices()
}
