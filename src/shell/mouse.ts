/** Up to so many pixels, a press means a click. */
const slip = 8

/**
 * Lets a mouse do what a finger does, where only fingers are followed: `@pointerdown="touchByMouse"`. Whoever drags
 * neither follows a link nor marks texts.
 */
export function touchByMouse(press: PointerEvent): void {
  const { target, pointerType, button } = press
  if (pointerType !== 'mouse' || button !== 0) return
  const held = new AbortController()
  let isDrag = false

  const follow = <Type extends keyof WindowEventMap>(type: Type, listener: (event: WindowEventMap[Type]) => void) =>
    window.addEventListener(type, listener, { capture: true, signal: held.signal })

  /** Desktop browsers may not know the constructor of touch events. */
  const tell = (type: string, touches: PointerEvent[]) =>
    target!.dispatchEvent(Object.assign(new Event(type, { bubbles: true, cancelable: true }), { touches }))

  follow('pointermove', (move) => {
    isDrag ||= Math.hypot(move.clientX - press.clientX, move.clientY - press.clientY) > slip
    tell('touchmove', [move])
  })
  follow('pointerup', () => {
    held.abort()
    tell('touchend', [])
    if (isDrag) skipClick()
  })
  follow('pointercancel', () => {
    held.abort()
    tell('touchcancel', [])
  })
  follow('dragstart', (event) => event.preventDefault())
  follow('selectstart', (event) => event.preventDefault())
  tell('touchstart', [press])
}

/** The one that browsers tell of right after the button is released. */
function skipClick(): void {
  const skip = (click: Event) => {
    click.preventDefault()
    click.stopPropagation()
  }
  window.addEventListener('click', skip, true)
  setTimeout(() => window.removeEventListener('click', skip, true))
}
