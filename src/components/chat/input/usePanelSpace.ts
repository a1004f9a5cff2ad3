import { computed, onScopeDispose, ref, watch } from 'vue'

interface Keyboard {
  /** Pixels; 0 while it is closed. */
  keyboardHeight: number
  keyboardMaxHeight: number
}

/** A phone's keyboard needs less than this many milliseconds to come; a computer's never does. */
const longestWait = 600

/**
 * How much room the bar keeps below itself. The page ends above the keyboard, so a panel gets just what the keyboard
 * leaves of its place: as one goes and the other comes, the bar stays where it is.
 */
export function usePanelSpace(keyboard: Readonly<Keyboard>) {
  const isTaken = ref(false)
  const height = ref(0)
  /** The keyboard moves the bar by itself; without one, the bar slides. */
  const slides = ref(false)
  let wait: ReturnType<typeof setTimeout> | undefined

  const space = computed(() => (isTaken.value ? Math.max(0, height.value - keyboard.keyboardHeight) : 0))

  function take(): void {
    clearTimeout(wait)
    if (isTaken.value && !keyboard.keyboardHeight) return
    slides.value = !keyboard.keyboardHeight
    height.value = keyboard.keyboardHeight || keyboard.keyboardMaxHeight
    isTaken.value = true
  }

  function leave(): void {
    clearTimeout(wait)
    slides.value = !keyboard.keyboardHeight
    isTaken.value = false
  }

  /** The keyboard is about to come back to its place. */
  function leaveToKeyboard(): void {
    if (isTaken.value) wait = setTimeout(leave, longestWait)
  }

  watch(
    () => keyboard.keyboardHeight,
    () => (slides.value = false),
    { flush: 'sync' },
  )
  onScopeDispose(() => clearTimeout(wait))

  return { space, slides, take, leave, leaveToKeyboard }
}
