import { isOnline, whenOffline, whenOnline } from '@/services/waiting'
import { buildUploadDiagnostic } from './diagnostics'

const longestGap = 10 * 60_000
const longestNotice = 1000

/**
 * Makes so many attempts at a step. One that fails for want of a network doesn't count: the next waits until it is back,
 * for ten minutes at most.
 */
export async function persist<T>(step: () => Promise<T>, signal?: AbortSignal, attempts = 3): Promise<T> {
  for (let left = attempts; ; ) {
    try {
      return await step()
    } catch (failure) {
      const isAnswered = buildUploadDiagnostic(failure).httpStatus !== null
      if (!isAnswered) await whenOffline(longestNotice, signal)
      if (isOnline()) left--
      else await whenOnline(longestGap, signal)
      if (!left || !isOnline() || signal?.aborted) throw failure
    }
  }
}

/** After a connection was cut: waits until there is a network again, for ten minutes at most. */
export async function whenBack(signal?: AbortSignal): Promise<void> {
  await whenOffline(longestNotice, signal)
  await whenOnline(longestGap, signal)
}
