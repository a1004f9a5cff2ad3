const longestSlide = 1000

/** Clears up what would vanish with its component, but has to be seen while its page slides away. */
export function onceSlidAway(clearUp: () => void): void {
  setTimeout(clearUp, longestSlide)
}
