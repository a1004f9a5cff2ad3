import { cutText } from './signs'

/** Chromium cuts what is too long for a field after any character, also within a flag or a family. */
let inserted = ''

document.addEventListener('beforeinput', ({ data }) => (inserted = data ?? ''))

/** Before the app reads the field. */
document.addEventListener(
  'input',
  (event) => {
    const { data } = event as InputEvent
    const field = event.target as HTMLInputElement
    if (!(field.maxLength > 0) || !data || data === inserted || !inserted.startsWith(data)) return
    const whole = cutText(inserted, data.length)
    // The caret can stand as far behind it as if all had gone in.
    const start = field.value.lastIndexOf(data, field.selectionEnd ?? 0)
    if (whole !== data && start >= 0) field.setRangeText(whole, start, start + data.length, 'end')
  },
  { capture: true },
)
