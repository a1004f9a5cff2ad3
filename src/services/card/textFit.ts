import { signsOf } from '@/shell/signs'

/** How much room a text takes where it is drawn. */
type Measure = (text: string) => number

/** Breaks a text into so many lines at most; one that is longer ends with "...". */
export function fitText(text: string, width: number, lines: number, measure: Measure): string[] {
  if (measure(text) <= width) return [text]
  const ending = lines > 1 ? '' : '...'
  const line = beginningOf(text, (part) => measure(part + ending) <= width)
  return ending ? [line + ending] : [line, ...fitText(text.slice(line.length), width, lines - 1, measure)]
}

/** As many signs as fit, but one at least. */
function beginningOf(text: string, fits: (part: string) => boolean): string {
  const [first = '', ...signs] = signsOf(text)
  let part = first
  for (const sign of signs) {
    if (!fits(part + sign)) break
    part += sign
  }
  return part
}
