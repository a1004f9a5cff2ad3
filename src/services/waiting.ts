import { watch } from 'vue'
import { store } from '@/store'
import { currentMemberId } from './profile/memberId'

export const isOnline = () => store.state.app.networkType !== 'none'

/** Waits until something holds, for so many milliseconds at most. */
function until(holds: () => boolean, limit: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const stop = watch(holds, (isSo) => isSo && end(), { flush: 'sync' })
    const timer = setTimeout(end, limit)
    signal?.addEventListener('abort', end, { once: true })
    function end(): void {
      clearTimeout(timer)
      stop()
      resolve()
    }
    if (holds() || signal?.aborted) end()
  })
}

/** Waits for a phone without a network to get one again. */
export function whenOnline(limit: number, signal?: AbortSignal): Promise<void> {
  return until(isOnline, limit, signal)
}

/** Waits for a phone to notice that its network is gone, which it does late. */
export function whenOffline(limit: number, signal?: AbortSignal): Promise<void> {
  return until(() => !isOnline(), limit, signal)
}

let want = () => {}
/** Somebody can't go on without knowing who has opened the app. */
export const memberWanted = new Promise<void>((resolve) => (want = resolve))

/** Waits while the app starts with a stored session that the server has yet to confirm. */
export function whenMemberKnown(limit: number): Promise<void> {
  want()
  const { app, session } = store.state
  return until(() => app.bootstrapped || session.accessToken === '' || !isOnline(), limit)
}

/** Waits for the id of whoever has signed in, which some sign-ins leave to the records that follow. */
export function whenMemberNamed(limit: number): Promise<void> {
  return until(() => currentMemberId() !== '', limit)
}
