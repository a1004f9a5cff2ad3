import { shallowRef } from 'vue'

/** Longer than the two halves of a double tap are apart. */
const rest = 350

/** While this is true, no tap reaches anything on the screen. */
export const isTapResting = shallowRef(false)
let timer: ReturnType<typeof setTimeout> | undefined

/**
 * To be called when something closes that lay over the page, or opens that any tap closes: the second half of a double
 * tap is not meant for what comes to light.
 */
export function restTaps(): void {
  clearTimeout(timer)
  isTapResting.value = true
  timer = setTimeout(() => (isTapResting.value = false), rest)
}
