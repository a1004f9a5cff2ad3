import { onBeforeUnmount } from 'vue'

/** Detects long presses on one area, and tells the click that ends one from a tap. */
export function useLongPress(delay = 500) {
  const endingClick = 100
  let timer: ReturnType<typeof setTimeout> | undefined
  let isPressed = false
  let pressedAt = -Infinity

  function cancel(): void {
    clearTimeout(timer)
  }

  function start(callback: () => void): void {
    cancel()
    isPressed = false
    timer = setTimeout(() => {
      isPressed = true
      pressedAt = Date.now()
      callback()
    }, delay)
  }

  function end(): void {
    cancel()
    if (isPressed) setTimeout(() => (isPressed = false), endingClick)
  }

  function shouldSkipClick(window = 500): boolean {
    return isPressed || Date.now() - pressedAt < window
  }

  onBeforeUnmount(cancel)
  return { start, end, cancel, shouldSkipClick }
}
