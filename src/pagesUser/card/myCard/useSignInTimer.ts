import { onScopeDispose, watch } from 'vue'
import { serverTime } from '@/services/request/serverClock'
import { store } from '@/store'
import type { CardState } from './context'

/** Milliseconds for which a guest can look at the goods and posts of a shared card. */
const patience = 30_000
/** Timers know no longer time. */
const longest = 2 ** 31 - 1

/** Asks whoever looks around in a shared card to sign in, after a while or when their session has run out. */
export function useSignInTimer(state: CardState, ask: () => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined

  const expiresAt = () => Number(store.state.session.expiresAt) || 0
  const isMember = () => state.isMember && (!expiresAt() || expiresAt() > serverTime())
  const looksAround = () =>
    state.isShareEntry && state.isShown && ['shop', 'dynamic'].includes(state.activeTab)

  function start(): void {
    clearTimeout(timer)
    if (!looksAround() || (state.isMember && !expiresAt())) return
    const wait = patience + (state.isMember ? expiresAt() - serverTime() : 0)
    timer = setTimeout(() => !isMember() && ask(), Math.min(Math.max(wait, 0), longest))
  }

  watch([looksAround, () => state.activeTab, () => state.isMember, expiresAt], start)
  onScopeDispose(() => clearTimeout(timer))
}
