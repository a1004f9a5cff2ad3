import { watch } from 'vue'
import { store } from '@/store'

const isOnline = () => store.state.app.networkType !== 'none'

/** Waits until something holds, for so many milliseconds at most. */
function until(holds: () => boolean, limit: number): Promise<void> {
  return new Promise((resolve) => {
    const stop = watch(holds, (isSo) => isSo && end(), { flush: 'sync' })
    const timer = setTimeout(end, limit)
    function end(): void {
      clearTimeout(timer)
      stop()
      resolve()
    }
    if (holds()) end()
  })
}

/** Waits for a phone without a network to get one again. */
export function whenOnline(limit: number): Promise<void> {
  return until(isOnline, limit)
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
