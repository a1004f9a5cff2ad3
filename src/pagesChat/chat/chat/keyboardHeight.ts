import { ref } from 'vue'

/** The largest keyboard seen so far. Panels that take its place are as high. */
let largest = 300

export function useKeyboardHeight() {
  const keyboardHeight = ref(0)
  const keyboardMaxHeight = ref(largest)

  function followKeyboard({ height }: { height: number }): void {
    largest = Math.max(height, largest)
    keyboardHeight.value = height
    keyboardMaxHeight.value = largest
  }

  return { keyboardHeight, keyboardMaxHeight, followKeyboard }
}
