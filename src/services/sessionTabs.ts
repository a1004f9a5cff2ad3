import { reloadApp } from '@/shell/launch'
import { store } from '@/store'
import type { SessionRecord } from '@/store/modules/session'
import { reconnectUserServices } from './memberServices'
import { requestClient } from './request/client'
import { storage, storageKeys } from './storage'

/** How long the answer to another tab's renewal may still be on its way when the server refuses this one's. */
const otherAnswerDelay = 1000

/**
 * The tabs of a browser share the session that the phone keeps. Whatever another one has made of it holds here too:
 * the member's new token is taken over; for another member, or none, the app is loaded anew.
 */
export function followOtherTabs(): void {
  const { session: stored } = storage.get<{ session?: SessionRecord }>(storageKeys.persistedStore, {})
  const { accessToken, status, tokenIssuedAt, userId } = store.state.session
  if (!stored || stored.accessToken === accessToken) return
  const isSameMember = userId !== '' && stored.userId === userId
  if (!isSameMember) return changeMember(stored)
  if (stored.tokenIssuedAt < tokenIssuedAt) return
  store.commit('session/SET_SESSION', { ...stored, status })
  reconnectUserServices()
}

function changeMember(stored: SessionRecord): void {
  // Nobody is asked to sign in on pages that are about to go.
  requestClient.setUnauthorizedHandler(() => new Promise(() => {}))
  if (stored.accessToken) void store.dispatch('session/completeLogin', stored)
  else void store.dispatch('session/clear')
  reloadApp()
}

/** Tells whether another tab has renewed a token that the server refuses: of two that renew at once it takes one. */
export async function isRenewedElsewhere(token: string): Promise<boolean> {
  const isRenewed = () => {
    followOtherTabs()
    return store.state.session.accessToken !== token
  }
  if (isRenewed()) return true
  await new Promise((resolve) => setTimeout(resolve, otherAnswerDelay))
  return isRenewed()
}
