import { returnFocus } from '../returnFocus'

/** Open dialogs, the topmost last. */
const holders: HTMLElement[] = []

/**
 * Keeps the keyboard in a dialog: whatever is focused outside hands the focus back. Call the result to let
 * go as the dialog closes; the element that had the focus before gets it again.
 */
export function holdFocus(dialog: HTMLElement, before = document.activeElement): () => void {
  const giveBack = returnFocus(before)
  if (holders.push(dialog) === 1) {
    document.addEventListener('focusin', keepInside)
    document.addEventListener('keydown', passOn)
  }
  if (!dialog.contains(document.activeElement)) {
    const first = dialog.querySelector<HTMLElement>('[autofocus]') ?? dialog
    first.focus({ preventScroll: true })
  }

  return () => {
    holders.splice(holders.indexOf(dialog), 1)
    if (!holders.length) {
      document.removeEventListener('focusin', keepInside)
      document.removeEventListener('keydown', passOn)
    }
    const isLost = document.activeElement === document.body || dialog.contains(document.activeElement)
    if (isLost) giveBack()
  }
}

const topHolder = () => holders.findLast((holder) => !holder.closest('[inert]'))

function keepInside({ target }: FocusEvent): void {
  const dialog = topHolder()
  if (dialog && !dialog.contains(target as Node)) dialog.focus({ preventScroll: true })
}

/** A button that vanishes once it is pressed leaves the keyboard to nobody: Escape would close nothing. */
function passOn(event: KeyboardEvent): void {
  const dialog = topHolder()
  if (!dialog || event.target !== document.body) return
  // Whoever listens beside the dialog would hear the key twice, and close what lies below it.
  event.stopImmediatePropagation()
  dialog.focus({ preventScroll: true })
  dialog.dispatchEvent(new KeyboardEvent(event.type, event))
}
