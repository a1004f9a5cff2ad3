/** Longer than the two halves of a double tap are apart. */
const rest = 350

let timer: ReturnType<typeof setTimeout> | undefined

/**
 * To be called when something closes that lay over the page, or opens that any tap closes: the second half of a double
 * tap is not meant for what comes to light. Lists can be scrolled at once, unless something still covers them.
 */
export function restTaps(areListsCovered = false): void {
  clearTimeout(timer)
  const { classList } = document.documentElement
  classList.add('taps-rest')
  classList.toggle('lists-covered', areListsCovered)
  timer = setTimeout(() => classList.remove('taps-rest'), rest)
}
