import { watch } from 'vue'
import type { Page } from '@/shell/pages/page'
import { reportScopedError } from './tracking/appMonitor'
import type { Fields, Id } from './values/fields'

/** What waits in the chat to be sent. */
export interface ChatDraft {
  type: string
  payload: Record<string, unknown>
}

/** A text, written in any of its fields. */
export interface TextDraft {
  type: 'text'
  payload?: string
  body?: string
  text?: string
}

export interface ChatOptions {
  /** A text waits in the input. */
  draft?: ChatDraft | TextDraft | string
  /** Stands in for a `draft` that is left out. */
  prefill?: ChatOptions['draft']
  /** A question about goods, for which other rules hold. */
  goodsConsult?: boolean
  fromFeedCard?: boolean
  /** Where the member asks for it, the page on top when left out. Once they have gone on to another, no chat opens. */
  page?: Page
  /** Says nothing when no chat opens. */
  silent?: boolean
}

/**
 * What the frame asks of messaging as members come and go. Messaging puts its own services here when the
 * app starts; until then nothing happens.
 */
export const memberServices = {
  pushService: {
    init(): void {},
    async ensureRegistered(): Promise<void> {},
    resetRegistration(_options: { preserveClick: boolean }): void {},
    /** Has the server end sessions that have ended here, the newest one and those that it hasn't heard of yet. */
    async tellSignOuts(..._newest: string[]): Promise<void> {},
  },
  notificationCenter: {
    start(): void {},
    /** Closes the connection and keeps the notices. */
    suspend(): void {},
    stop(): void {},
  },
  imService: {
    ready: false,
    async login(_options?: { force?: boolean; waitForSync?: boolean }): Promise<void> {},
    async logout(): Promise<void> {},
    unreadParts: () => ({ im: 0 }),
    async refreshConversationUnread(): Promise<void> {},
    /** Never fails: null when no chat opened. The member has been told why, unless they had gone on. */
    openDirectChat: async (_peer: Fields<{ userId: Id }>, _options?: ChatOptions): Promise<Id | null> => null,
    /** Of the chat with a member, the oldest one first. */
    newestMessages: async (_peer: { userId: Id }, _count: number): Promise<object[]> => [],
  },
  badges: {
    async refreshMessageBadges(_unread: { im: number }): Promise<void> {},
    setImUnread(_unread: { im: number }): void {},
    applyAppIconBadge(): void {},
    clearSystemNotifications(): void {},
    resetSystemRows(): void {},
    resetFriendRequests(): void {},
  },
}

/** Takes steps without waiting for them; a session never fails because messaging does. */
export function inBackground(...steps: (() => unknown)[]): void {
  for (const step of steps) {
    void (async () => step())().catch((error) => reportScopedError(error, 'background'))
  }
}

export function refreshBadges(): Promise<void> {
  const { badges, imService } = memberServices
  return badges.refreshMessageBadges(imService.unreadParts())
}

/** Keeps the badges in step with the chats, whoever is signed in. */
export function followUnreadChats(): void {
  const { badges, imService } = memberServices
  watch(
    () => imService.ready,
    (ready) => ready && inBackground(refreshBadges),
  )
  watch(
    () => imService.unreadParts().im,
    (im) => badges.setImUnread({ im }),
    { immediate: true },
  )
}

/** For a member whose stored session has been confirmed. */
export function startUserServices(): void {
  const { imService, notificationCenter, pushService } = memberServices
  inBackground(
    () => imService.login().then(refreshBadges),
    refreshBadges,
    () => notificationCenter.start(),
    () => pushService.init(),
    () => pushService.ensureRegistered(),
  )
}

/** For a member with a new token, which messaging must use from now on. */
export function reconnectUserServices(): void {
  const { imService, notificationCenter, pushService } = memberServices
  inBackground(
    () => notificationCenter.start(),
    () => pushService.ensureRegistered(),
    () => imService.login({ force: true }),
  )
}
