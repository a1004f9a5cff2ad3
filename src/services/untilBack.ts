import { on } from '@/shell/events'

/** How long the answer may take once the member is back in the app. */
const answerDelay = 1500

/** The member is back in the app, but nothing came with them. */
export class UnansweredError extends Error {}

/** Asks the member something outside of the app. Whoever comes back without an answer has changed their mind. */
export async function untilBack<T>(ask: () => Promise<T>, cancelled: string): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let stopListening = () => {}
  const abandoned = new Promise<never>((_, reject) => {
    stopListening = on('app.foreground', () => {
      clearTimeout(timer)
      timer = setTimeout(() => reject(new UnansweredError(cancelled)), answerDelay)
    })
  })
  try {
    return await Promise.race([ask(), abandoned])
  } finally {
    clearTimeout(timer)
    stopListening()
  }
}
