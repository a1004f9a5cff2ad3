/** Milliseconds that a page may take to follow a finger, a wheel or a key. */
const delay = 300
let movedAt = -Infinity

for (const type of ['touchmove', 'wheel', 'keydown']) {
  window.addEventListener(type, () => (movedAt = performance.now()), { capture: true, passive: true })
}

/** Pages also scroll by themselves, when the phone is turned or pictures further up get their size. */
export function isScrolledByHand(): boolean {
  return performance.now() - movedAt < delay
}
