import { shallowRef } from 'vue'
import type { imService } from '@/services/im'
import { reportedImCall } from '@/services/im/reported'
import { followUnreadChats, memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { on } from '@/shell/events'
import { store } from '@/store'

type Chats = typeof imService

const loaded = shallowRef<Chats>()
let loading: Promise<Chats> | undefined

/** How long the first page has the network and the processor for itself, once it stands. */
const headStart = 1000
let rest: Promise<void> | undefined

function whenFirstPageRests(): Promise<void> {
  rest ??= navigation.whenIdle().then(() => new Promise((resolve) => setTimeout(resolve, headStart)))
  return rest
}

/** After a failure the next caller tries again. */
function load(): Promise<Chats> {
  loading ??= import('@/services/im').then(
    (module) => (loaded.value = module.imService),
    (error) => {
      loading = undefined
      throw error
    },
  )
  return loading
}

/** The chat's code comes once the first page stands, or when somebody opens a chat. Guests never load it. */
const chats: typeof memberServices.imService = {
  get ready() {
    return loaded.value?.ready ?? false
  },
  unreadParts: () => loaded.value?.unreadParts() ?? { im: 0 },
  async login(options) {
    await whenFirstPageRests()
    await (await load()).login(options)
  },
  async logout() {
    if (loaded.value) return leaveChat()
    // A sign-in of an earlier run ends once the first page stands, and nobody waits for that.
    void whenFirstPageRests().then(() => (isSignedOut() ? leaveChat() : undefined))
  },
  refreshConversationUnread: async () => (await load()).refreshConversationUnread(),
  openDirectChat: (peer, options) =>
    reportedImCall(async () => (await load()).openDirectChat(peer, options), 'openDirectChat', options),
  newestMessages: async (peer, count) => (await load()).newestMessages(peer, count),
}

async function leaveChat(): Promise<void> {
  try {
    await (await load()).logout()
  } catch (error) {
    reportScopedError(error, 'im.logout')
  }
}

const isSignedOut = () => !store.state.session.accessToken

/** Gives the frame what it asks of messaging. */
export function connectMessaging(): void {
  memberServices.imService = chats
  followUnreadChats()
  on('app.networkReady', signInAgain)
  // A first page that shows chats has loaded them already.
  on('im.ready', () => void load())
}

/** A sign-in that failed for want of a network. */
function signInAgain(): void {
  if (!store.getters['session/authenticated'] || chats.ready) return
  chats.login().catch((error) => reportScopedError(error, 'im.login'))
}
