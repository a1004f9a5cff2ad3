import { reactive } from 'vue'
import type { BusinessUserId, ChatNotification, ImConversation, ImMessage, ImUserId, SignIn } from '@/chat'
import { store } from '@/store'

/**
 * Stands in for the chat, whose cloud answers at once. Member 7 goes by "im-7" there, and has talked to everybody:
 *
 *     vi.mock('@/chat', async (original) => ({ ...(await original()), chat: (await import('./testing')).fakeChat }))
 */

const nobody = { token: '', expiresAt: 0 }
let identity = nobody
/** What the chat calls when its token holds no longer. */
export let expireToken = (): void => {}
const conversations = new Map<string, ImConversation>()

export const imIdOf = (member: string) => `im-${member}` as ImUserId

export async function enterApp(userId: string): Promise<void> {
  await store.dispatch('session/completeLogin', { accessToken: `of ${userId}`, userId })
}

const state = reactive({
  currentUser: {} as { _id?: ImUserId },
  isConnected: true,
  unreadCount: 0,
  currentConversationId: '',
})

export function fakeConversation(id: string, change: Partial<ImConversation> = {}): ImConversation {
  const loaded: ImMessage[] = reactive([])
  const msg = {
    loaded,
    hasOlder: false,
    start: async () => {},
    loadOlder: async () => {},
    add(message: ImMessage) {
      loaded.push(message)
      return loaded.at(-1)!
    },
  }
  return { id, is_temp: false, hidden: false, msg, ...change } as unknown as ImConversation
}

export const fakeChat = {
  state,
  appId: 'tavlo',
  initialize: async () => {},
  signIn: async ({ user_id }: SignIn) => ({ token: `${user_id}`, expiresAt: Date.now() + 60_000 }),
  identity: {
    stored: () => identity,
    store(given: typeof identity) {
      identity = given
      state.currentUser = { _id: imIdOf(given.token) }
    },
    clear() {
      identity = nobody
      state.currentUser = {}
      conversations.clear()
    },
  },
  whenLoaded: async () => {},
  signOutDevice: async () => {},
  onTokenExpired: (listener: () => void) => (expireToken = listener),
  registerMessageType() {},
  isReadable: ({ type }: { type: string }) => type !== 'chat-confirm',
  beforeIncoming() {},
  subscribe: (_listener: (message: ImMessage) => void) => () => {},
  messages: {
    send: async (message: ImMessage) => ({ _id: `sent ${message.body}`, create_time: 1 }),
    keep() {},
    noteOf: () => '',
  },
  conversations: {
    loaded: [] as ImConversation[],
    idWith: (friend: ImUserId) => `single_${friend}`,
    async get({ user_id }: { user_id: ImUserId }) {
      const id = this.idWith(user_id)
      const known = conversations.get(id) ?? fakeConversation(id, { friend_uid: user_id })
      conversations.set(id, known)
      return known
    },
    loadMore: async () => {},
    reset() {},
    find: (id: string) => conversations.get(id),
    record: async (id: string): Promise<object | undefined> => ({ id, hidden: false }),
    addRecord: async () => {},
    changeRecord: async (_id: string, _change: object) => {},
    load: async (id: string): Promise<ImConversation | undefined> => fakeConversation(id),
  },
  /** Who is the member's friend in the chat. */
  friendIds: new Set<ImUserId>(),
  friends: {
    find: (_friend: ImUserId): object | undefined => undefined,
    isRecorded: async (friend: ImUserId) => fakeChat.friendIds.has(friend),
    remove: async (friend: ImUserId) => void fakeChat.friendIds.delete(friend),
    forget() {},
    load: async () => {},
  },
  invitations: {
    /** Everybody has invited the member. */
    find: async ({ from_uid }: { from_uid: ImUserId }): Promise<{ _id: string; state: number } | null> => ({
      _id: `from ${from_uid}`,
      state: 0,
    }),
    answer: async (id: string, state: 100 | -100) =>
      void (state === 100 && fakeChat.friendIds.add(id.replace('from ', '') as ImUserId)),
    notifications: [] as ChatNotification[],
    loadNotifications: async () => {},
    changeNotification: async () => {},
  },
  users: {
    note() {},
    chatIdOf: async (id: BusinessUserId) => imIdOf(id),
    businessIdOf: async (id: ImUserId) => id.replace('im-', '') as BusinessUserId,
  },
}
