/**
 * The chat by itself: connection, conversations, messages, friends, groups and files, with no word of the app's own
 * business. Nothing outside this folder imports another file of it.
 */
import { appInfo } from '@/shell/device'
import { on } from '@/shell/events'
import { ask } from './calls'
import { hurryOnComeback } from './comeback'
import { connect, watchConnection } from './connection'
import { conversations } from './conversations'
import { files } from './files'
import { friends } from './friends'
import { groups } from './groups'
import { renewOnlyWhile, storedIdentity, storeIdentity, whenValid } from './identity'
import './incoming'
import { invitations } from './invitations'
import { isReadable, registerMessageType } from './messageTypes'
import { noteOf } from './notes'
import { keep, send } from './outbox'
import { forgetMember, state } from './state'
import type { ChatPackage } from './types'
import { users } from './users'

export { noChatAccount, platformTypes } from './protocol'
export type * from './protocol'
export { ChatCloudError, hasFailed, messageStates } from './types'
export type * from './types'

let isPrepared = false

export const chat: ChatPackage = {
  state,
  appId: appInfo().appId,

  async initialize({ isSignedIn }) {
    renewOnlyWhile(isSignedIn)
    if (isPrepared) return
    isPrepared = true
    watchConnection()
    hurryOnComeback()
  },
  async signIn(request) {
    const { newToken } = await ask('signIn', request)
    return { token: newToken.token, expiresAt: newToken.tokenExpired }
  },
  identity: {
    stored: storedIdentity,
    store(identity) {
      storeIdentity(identity)
      void connect()
    },
    clear() {
      forgetMember()
      storeIdentity({ token: '', expiresAt: 0 })
    },
  },
  whenLoaded: whenValid,
  async signOutDevice() {
    await ask('signOutDevice', {}, storedIdentity().token)
  },
  onTokenExpired: (listener) => on('chat.tokenExpired', listener),

  registerMessageType,
  isReadable,
  beforeIncoming: (hook) => on('chat.beforeIncoming', hook),
  subscribe: (listener) => on('chat.incoming', listener),

  messages: { send, keep, noteOf },
  conversations,
  friends,
  invitations,
  groups,
  users,
  files,
}
