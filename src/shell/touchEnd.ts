/**
 * Tells when the finger leaves. What it has touched can go meanwhile, and is all that hears of it then. It is to be the
 * same function each time: else what is often touched would gather them.
 */
export function whenTouchEnds({ target }: TouchEvent, tell: () => void): void {
  for (const end of ['touchend', 'touchcancel']) target?.addEventListener(end, tell, { once: true })
}
