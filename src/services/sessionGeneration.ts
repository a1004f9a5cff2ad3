/**
 * Every sign-in and every sign-out begins a new session generation. Whoever waits for an answer notes
 * the session first: what arrives after a change belongs to somebody else.
 */
let generation = 0

export function beginSessionGeneration(): void {
  generation++
}

/** The returned test is true as long as nobody signed in or out since. */
export function noteSession(): () => boolean {
  const noted = generation
  return () => noted === generation
}

/** Callers share one run while it lasts, but never one that was begun in another session. */
export function sharedInSession<A extends unknown[], T>(
  run: (...args: A) => Promise<T>,
): (...args: A) => Promise<T> {
  let shared: { answer: Promise<T>; isCurrent: () => boolean } | undefined
  return (...args) => {
    if (shared?.isCurrent()) return shared.answer
    const started = { isCurrent: noteSession(), answer: run(...args) }
    const drop = () => {
      if (shared === started) shared = undefined
    }
    shared = started
    started.answer.then(drop, drop)
    return started.answer
  }
}
