import { chat, type ImMessage } from '@/chat'
import { emit } from '@/shell/events'
import { store } from '@/store'
import { imState } from './state'

declare module '@/shell/events' {
  interface AppEvents {
    /** A peer has confirmed a chat: what may be sent there has changed. */
    'im-chat-status-changed': ImMessage
    /** The member is signed in to the chat. */
    'im.ready': undefined
  }
}

let start: Promise<void> | undefined

/** Also while a stored session is still being tried. */
export const isSignedIn = (): boolean => store.state.session.accessToken !== ''

/** Prepares the chat, once for the whole run; after a failure the next caller tries again. */
export function initialize(renewSignIn: () => unknown): Promise<void> {
  start ??= prepare(renewSignIn).catch((error) => {
    start = undefined
    throw error
  })
  return start
}

async function prepare(renewSignIn: () => unknown): Promise<void> {
  imState.initializing = true
  try {
    await chat.initialize({ isSignedIn })
    chat.registerMessageType('chat-confirm', { isReadable: false })
    chat.beforeIncoming((message) => {
      if (message.type === 'chat-confirm') emit('im-chat-status-changed', message)
    })
    chat.onTokenExpired(() => isSignedIn() && renewSignIn())
    imState.initialized = true
  } finally {
    imState.initializing = false
  }
}
