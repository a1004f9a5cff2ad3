import { inBackground } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { on } from '@/shell/events'
import { idle } from '@/shell/idle'
import { opening } from '@/shell/opening'
import { store } from '@/store'

/** Loads the code of notices and pushes once the first page stands, or when a phone without a network gets one. */
export function connectNotices(): void {
  on('app.networkReady', () => inBackground(loadNotices))
}

async function loadNotices(): Promise<void> {
  await navigation.whenIdle()
  // Guests get hardly any notices: the home tab loads its pictures first.
  if (!store.state.session.accessToken) await opening.then(idle)
  const { startNotices } = await import('./noticeServices')
  startNotices()
}
