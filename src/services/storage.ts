import { readValue, removeValue, writeValue } from '@/shell/storage'

/** Names that end with a colon begin a family: their owners add the member, the content or the kind, a member first. */
export const storageKeys = {
  migration: 'tv:migration:v1',
  persistedStore: 'tv:store:v1',
  contentCommentDraftPrefix: 'tv:content-comment-draft:v1:',
  publishDraftPrefix: 'tv:publish-draft:v1:',
  shareInvitation: 'tv:share-invitation:v1',
  signOuts: 'tv:sign-outs:v1',
  cardDynamicVisibilityConfirmPrefix: 'tv:card-dynamic-visibility-confirm:v1:',
  connectMapTab: 'tv:connect-map-tab:v1',
  platformKind: 'businessAssociation_activeTab',
  platformNoticeSeenPrefix: 'tv:platform-notice-seen:v1:',
} as const

/** The day on which the advertisement was last shown. */
export const advertisementShownDateKey = 'home:advertisement:last-shown-date'

/** True once the member has agreed that the AI service gets their name, company and job. */
export const aiPrivacyAgreedKey = 'ai_privacy_agreed'

/** Keys of earlier versions. The session goes when it is next cleared; the other two stay in use. */
export const legacyStorageKeys = {
  token: 'token',
  tokenType: 'tokenType',
  tokenTime: 'tokenTime',
  userId: 'userId',
  inviteUserId: 'invite_user_id',
  touristId: 'tourist_id',
} as const

/** Never fails. A stored null or empty text counts as missing. */
function get(key: string, fallback: string): string
function get<T = unknown>(key: string): T | null
function get<T>(key: string, fallback: T): T
function get(key: string, fallback: unknown = null): unknown {
  try {
    const value = readValue(key) ?? ''
    return value === '' ? fallback : value
  } catch {
    return fallback
  }
}

/** Gives the value back; fails where the phone has no room for it. */
function set<T>(key: string, value: T): T {
  writeValue(key, value)
  return value
}

function has(key: string): boolean {
  return get(key) !== null
}

export const storage = { get, set, has, remove: removeValue }
