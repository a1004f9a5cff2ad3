/** Long enough for a frame on a slow phone; pages out of sight get none. */
const longestWait = 200

/** Resolves once what was drawn until now is on the screen. */
export function painted(): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, longestWait)
    requestAnimationFrame(() => setTimeout(resolve))
  })
}
