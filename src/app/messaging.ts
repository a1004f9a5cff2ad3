import { shallowRef } from 'vue'
import type { imService } from '@/services/im'
import { reportedImCall } from '@/services/im/reported'
import { followUnreadChats, memberServices } from '@/services/memberServices'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { on } from '@/shell/events'
import { firstPageShown } from '@/shell/opening'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'

type Chats = typeof imService

const loaded = shallowRef<Chats>()
let loading: Promise<Chats> | undefined

/** How long the first page has the network and the processor for itself, once it stands. */
const headStart = 1000
let rest: Promise<void> | undefined

function whenFirstPageRests(): Promise<void> {
  rest ??= firstPageShown.then(() => new Promise((resolve) => setTimeout(resolve, headStart)))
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
    // An earlier run of the app can have left a sign-in to the chat on this phone. It ends later, so that neither the
    // first page nor the caller waits for the chat's code.
    void whenFirstPageRests().then(() => (isSignedOut() ? leaveChat() : undefined))
  },
  refreshConversationUnread: async () => (await load()).refreshConversationUnread(),
  openDirectChat(peer, options) {
    // Its code can be late too: the member may have gone on by then.
    const from = { page: topPage(), ...options }
    return reportedImCall(async () => (await load()).openDirectChat(peer, from), 'openDirectChat', options)
  },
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

/** Lets `memberServices` pass on to the chat what others ask of it. */
export function connectMessaging(): void {
  memberServices.imService = chats
  followUnreadChats()
  on('app.networkReady', signInAgain)
  // Pages of chats sign in by themselves: their unread messages have to count here too.
  on('im.ready', () => void load())
}

/** The network is back: the sign-in can have failed without it. */
function signInAgain(): void {
  if (!store.getters['session/authenticated'] || chats.ready) return
  chats.login().catch((error) => reportScopedError(error, 'im.login'))
}
