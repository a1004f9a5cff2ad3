import { navigation } from '@/services/navigation'
import { entryRoute } from '@/services/routes'
import { emit } from '@/shell/events'

declare module '@/shell/events' {
  interface AppEvents {
    /** The home tab shows its newest posts. */
    'home.top': undefined
  }
}

/** For whoever has published something, which stands at the top of the feed once it is out. */
export async function openFeed(): Promise<void> {
  emit('home.top')
  await navigation.switchTab(`/${entryRoute}`)
}
