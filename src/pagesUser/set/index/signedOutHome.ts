import { forgetKeptForms } from '@/composables/useKeptForm'
import { navigation } from '@/services/navigation'

/**
 * The home tab as somebody sees it who has left on purpose: it doesn't ask them to sign in again. What they have typed
 * into forms goes with the pages, which would keep it.
 */
export const openSignedOutHome = (memberId: string) =>
  navigation.relaunch('/pages/index/index', { signedOut: 1 }).finally(() => forgetKeptForms(memberId))
