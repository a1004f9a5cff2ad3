import { navigation } from '@/services/navigation'

/** The home tab as somebody sees it who has left on purpose: it doesn't ask them to sign in again. */
export const openSignedOutHome = () => navigation.relaunch('/pages/index/index', { signedOut: 1 })
