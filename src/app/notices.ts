import { inBackground } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { on } from '@/shell/events'
import { store } from '@/store'

/** Guests get hardly any: their first page has the network and the processor for itself for a while. */
const headStartOfGuests = 1000

/** The code of notices and pushes comes once the first page stands; without a network it comes with that. */
export function connectNotices(): void {
  on('app.networkReady', () => inBackground(startNotices))
}

async function startNotices(): Promise<void> {
  await navigation.whenIdle()
  const isGuest = !store.state.session.accessToken
  if (isGuest) await new Promise((resolve) => setTimeout(resolve, headStartOfGuests))
  const services = await import('./noticeServices')
  services.startNotices()
}
