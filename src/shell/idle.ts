/** Milliseconds after the last movement of a list until it rests. */
const settling = 500

let movedAt: number | undefined
const noteMovement = () => (movedAt = performance.now())

/** Resolves once no list is under the thumb, which would falter while the phone does something else. */
export async function idle(): Promise<void> {
  // Whoever asks first can't know yet.
  if (movedAt === undefined) window.addEventListener('scroll', noteMovement, { capture: true, passive: true })
  let rest = (movedAt ??= noteMovement()) + settling - performance.now()
  while (rest > 0) {
    await new Promise((resolve) => setTimeout(resolve, rest))
    rest = movedAt + settling - performance.now()
  }
}
