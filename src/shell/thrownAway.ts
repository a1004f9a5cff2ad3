let isOver = false
window.addEventListener('pagehide', () => (isOver = true))
window.addEventListener('pageshow', () => (isOver = false))

/** The browser has left the app, and rarely comes back to it: what was under way is cut off, and has not ended by itself. */
export const isThrownAway = (): boolean => isOver
