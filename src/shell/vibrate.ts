/** A short strong vibration. Phones that can't, or don't want to, stay still. */
export function vibrateShortly(): void {
  navigator.vibrate?.(40)
}
