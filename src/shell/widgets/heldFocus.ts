import { restTaps } from '../tapRest'

/** Open dialogs, the topmost last. */
const holders: HTMLElement[] = []

/**
 * Keeps the keyboard in a dialog: whatever is focused outside hands the focus back. Call the result to let
 * go as the dialog closes; the element that had the focus before gets it again.
 */
export function holdFocus(dialog: HTMLElement, before: Element | null): () => void {
  if (holders.push(dialog) === 1) document.addEventListener('focusin', keepInside)
  if (!dialog.contains(document.activeElement)) {
    const first = dialog.querySelector<HTMLElement>('[autofocus]') ?? dialog
    first.focus({ preventScroll: true })
  }

  return () => {
    restTaps()
    holders.splice(holders.indexOf(dialog), 1)
    if (!holders.length) document.removeEventListener('focusin', keepInside)
    const isLost = document.activeElement === document.body || dialog.contains(document.activeElement)
    if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true })
  }
}

function keepInside({ target }: FocusEvent): void {
  const dialog = holders.findLast((holder) => !holder.closest('[inert]'))
  if (dialog && !dialog.contains(target as Node)) dialog.focus({ preventScroll: true })
}
