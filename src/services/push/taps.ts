import { newestOnly } from '@/services/newestOnly'
import { noticeOwner } from '@/services/notices/book'
import { noteSession } from '@/services/sessionGeneration'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { store } from '@/store'

/** A push that was tapped. */
export interface Tap {
  /** The same for each tap on the same push. */
  id: string
  /** Whom the push was for; "" when that isn't known. */
  memberId: string
  /** Under which its failures are reported. */
  scope: 'push.click' | 'push.im-click'
  /** Leaves the member in peace once `isCurrent` is false. */
  open(isCurrent: () => boolean): Promise<void>
}

const lifetime = 24 * 60 * 60_000
const repeatTime = 5000
const begin = newestOnly()

/** The last tap, while the app is still starting or its member has yet to sign in. */
let waiting: (Tap & { at: number }) | undefined
let last: { id: string; at: number } | undefined

export function takeTap(tap: Tap): void {
  const now = performance.now()
  const isRepeated = last?.id === tap.id && now - last.at < repeatTime
  if (isRepeated) return
  last = { id: tap.id, at: now }
  waiting = { ...tap, memberId: tap.memberId || noticeOwner.value, at: Date.now() }
  void openWaitingTap()
}

export async function openWaitingTap(): Promise<void> {
  if (!waiting || !store.state.app.bootstrapped || !noticeOwner.value) return
  const { at, memberId, scope, open } = waiting
  waiting = undefined
  const isForOther = memberId !== '' && memberId !== noticeOwner.value
  if (isForOther || Date.now() - at > lifetime) return
  const [isNewest, isSameSession] = [begin(), noteSession()]
  try {
    // One that takes long must not cover what was tapped after it.
    await open(() => isNewest() && isSameSession())
  } catch (error) {
    if (isNewest()) last = undefined
    reportScopedError(error, scope)
  }
}

export function forgetTap(): void {
  waiting = undefined
  last = undefined
}
