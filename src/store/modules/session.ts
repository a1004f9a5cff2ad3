import { beginSessionGeneration } from '@/services/sessionGeneration'
import type { AppStore } from '@/store'

/** "restoring" means that a stored token is still to be tried against the server. */
export type SessionStatus = 'anonymous' | 'restoring' | 'authenticated'

export interface SessionRecord {
  status: SessionStatus
  accessToken: string
  tokenType: string
  /** Milliseconds; 0 when the server gave no expiry. */
  expiresAt: number
  /** Lifetime in seconds as the server gave it. */
  expireIn: number
  tokenIssuedAt: number
  userId: string
  /** How the member signed in, such as "phone" or "apple". */
  loginProvider: string
}

/** Value of the "Authorization" header; empty for guests. */
export const authorizationOf = ({ tokenType, accessToken }: Pick<SessionRecord, 'tokenType' | 'accessToken'>) =>
  accessToken && `${tokenType || 'Bearer'} ${accessToken}`

const initialState = (): SessionRecord => ({
  status: 'anonymous',
  accessToken: '',
  tokenType: 'Bearer',
  expiresAt: 0,
  expireIn: 0,
  tokenIssuedAt: 0,
  userId: '',
  loginProvider: '',
})

export const session = {
  state: initialState,
  getters: {
    authenticated: ({ status, accessToken }: SessionRecord) =>
      status === 'authenticated' && accessToken !== '',
    authorization: authorizationOf,
  },
  mutations: {
    SET_STATUS(state: SessionRecord, status: SessionStatus) {
      state.status = status
    },
    SET_SESSION(state: SessionRecord, record: Partial<SessionRecord>) {
      Object.assign(state, record, { userId: String(record.userId || '') })
    },
    SET_ACCESS_TOKEN(state: SessionRecord, record: Partial<SessionRecord>) {
      state.accessToken = record.accessToken || ''
      state.tokenType = record.tokenType || state.tokenType || 'Bearer'
      state.expiresAt = record.expiresAt || 0
      state.expireIn = record.expireIn || 0
      state.tokenIssuedAt = record.tokenIssuedAt || Date.now()
    },
    CLEAR_SESSION(state: SessionRecord) {
      Object.assign(state, initialState())
    },
  },
  actions: {
    async beginRestore(store: AppStore): Promise<void> {
      store.commit('session/SET_STATUS', 'restoring')
    },
    async completeLogin(store: AppStore, record: Partial<SessionRecord>): Promise<void> {
      beginSessionGeneration()
      store.commit('session/SET_SESSION', { ...record, status: 'authenticated' })
    },
    async refresh(store: AppStore, record: Partial<SessionRecord>): Promise<void> {
      store.commit('session/SET_ACCESS_TOKEN', record)
      store.commit('session/SET_STATUS', 'authenticated')
    },
    async clear(store: AppStore): Promise<void> {
      beginSessionGeneration()
      store.commit('session/CLEAR_SESSION')
    },
  },
}
