/**
 * The chat by itself: connection, conversations, messages, friends, groups and files, with no word of the app's own
 * business. Nothing outside this folder imports another file of it.
 */
import type { ChatPackage } from './types'

export { noChatAccount } from './protocol'
export type * from './protocol'
export { ChatCloudError, messageStates } from './types'
export type * from './types'

export const chat = {} as ChatPackage
