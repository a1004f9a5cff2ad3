import { shallowRef } from 'vue'
import { isIosEngine } from './engine'

/** The keyboard on the phone's screen. */
export interface KeyboardState {
  /** 0 while it is closed. */
  height: number
  /**
   * What can't be seen of the window meanwhile, and what the pages leave free. iOS lays the keyboard over the window
   * and moves that up to the field; Android shrinks the window instead.
   */
  hidden: { top: number; bottom: number }
}

/** The bars of browsers come and go too, and are lower than any keyboard. */
const leastHeight = 120

const closed: KeyboardState = { height: 0, hidden: { top: 0, bottom: 0 } }
const state = shallowRef(closed)
/** The window without a keyboard. */
let resting = { width: 0, height: 0 }

export const keyboardState = (): KeyboardState => state.value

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

/** Brings the field that is typed into between the bars of its page, and of a long text the line with the caret. */
export function showField(): void {
  if (!isTyping()) return
  const field = document.activeElement as HTMLElement
  const line = caretIn(field)
  const { top, bottom } = field.getBoundingClientRect()
  if (line) field.style.scrollMargin = `${top - line.top}px 0 ${line.bottom - bottom}px`
  field.scrollIntoView({ block: 'center' })
  field.style.scrollMargin = ''
}

/** Brings the end of a long text into view, where it isn't. */
export function showLastLine(field: HTMLElement): void {
  const above = field.offsetHeight - parseFloat(getComputedStyle(field).lineHeight)
  field.style.scrollMarginTop = `${-above}px`
  field.scrollIntoView({ block: 'nearest' })
  field.style.scrollMarginTop = ''
}

/** Nothing in an empty line, and in fields that keep their text to themselves. */
function caretIn(field: HTMLElement): DOMRect | undefined {
  const selection = field.isContentEditable ? window.getSelection() : null
  const line = selection?.rangeCount ? selection.getRangeAt(0).getBoundingClientRect() : undefined
  return line?.height ? line : undefined
}

/**
 * iOS magnifies the page for a field whose text is smaller than 16 px, and leaves it so. This keeps only the browser
 * from it, not the member's fingers; on Android it would keep those too.
 */
export function keepScaleWhileTyping(): void {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  if (isIosEngine() && viewport) viewport.content += ', maximum-scale=1'
}

/** Browsers tell only what the keyboard leaves of the window, and nothing of use while the page is magnified. */
function measure({ offsetTop: top, height: visibleHeight, scale }: VisualViewport): KeyboardState {
  if (scale > 1) return state.value
  const { innerWidth: width, innerHeight } = window
  const isTurned = width !== resting.width
  if (!isTyping() || isTurned) resting = { width, height: innerHeight }
  const height = resting.height - visibleHeight
  const hidden = { top, bottom: innerHeight - top - visibleHeight }
  state.value = height < leastHeight ? closed : { height, hidden }
  return state.value
}

export function isTyping(): boolean {
  return document.activeElement?.matches('input, textarea, [contenteditable]') ?? false
}
