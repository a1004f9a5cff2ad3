/** Tells when the finger leaves. What it has touched can go meanwhile, and is all that hears of it then. */
export function whenTouchEnds({ target }: TouchEvent, tell: () => void): void {
  for (const end of ['touchend', 'touchcancel']) target?.addEventListener(end, tell, { once: true })
}
