/** The keyboard on the phone's screen. */
export interface KeyboardState {
  /** How far it reaches into the window as that was without it; 0 while it is closed. */
  height: number
  /** By how much the window has shrunk for it. Android's does; iOS lays the keyboard over the window. */
  room: number
}

/** The bars of browsers come and go too, and are lower than any keyboard. */
const leastHeight = 120

const closed: KeyboardState = { height: 0, room: 0 }
let state = closed
/** The window without a keyboard. */
let resting = { width: 0, height: 0 }

export const keyboardState = (): KeyboardState => state

/** Tells whenever the keyboard or the window has changed, until the returned function is called. */
export function onKeyboardChange(listener: (state: KeyboardState) => void): () => void {
  const view = window.visualViewport
  const tell = () => listener(measure(view!))
  const events = ['resize', 'scroll']
  if (view) measure(view)
  events.forEach((event) => view?.addEventListener(event, tell))
  return () => events.forEach((event) => view?.removeEventListener(event, tell))
}

export function hideKeyboard(): void {
  if (isTyping()) (document.activeElement as HTMLElement).blur()
}

/** Browsers tell only what the keyboard leaves of the window, and nothing of use while the page is magnified. */
function measure({ offsetTop, height: visibleHeight, scale }: VisualViewport): KeyboardState {
  if (scale > 1) return state
  const { innerWidth: width, innerHeight } = window
  const isTurned = width !== resting.width
  if (!isTyping() || isTurned) resting = { width, height: innerHeight }
  const height = resting.height - offsetTop - visibleHeight
  state = height < leastHeight ? closed : { height, room: resting.height - innerHeight }
  return state
}

function isTyping(): boolean {
  return document.activeElement?.matches('input, textarea, [contenteditable]') ?? false
}
