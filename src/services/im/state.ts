import { reactive } from 'vue'

export interface ImServiceState {
  /** The chat has been prepared; stays true over sign-outs. */
  initialized: boolean
  initializing: boolean
  /** Also while the first conversations load. */
  loggingIn: boolean
  ready: boolean
  /** Why the last start or sign-in failed. */
  error: unknown
  /** For whom the chat is signed in; "" for nobody. */
  businessUserId: string
}

export const imState: ImServiceState = reactive({
  initialized: false,
  initializing: false,
  loggingIn: false,
  ready: false,
  error: null,
  businessUserId: '',
})
