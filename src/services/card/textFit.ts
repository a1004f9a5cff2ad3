/** How much room a text takes where it is drawn. */
type Measure = (text: string) => number

/** Breaks a text into so many lines at most; one that is longer ends with "...". */
export function fitText(text: string, width: number, lines: number, measure: Measure): string[] {
  if (measure(text) <= width) return [text]
  const ending = lines > 1 ? '' : '...'
  const line = beginningOf(text, (part) => measure(part + ending) <= width)
  return ending ? [line + ending] : [line, ...fitText(text.slice(line.length), width, lines - 1, measure)]
}

/** As many letters as fit, but one at least. */
function beginningOf(text: string, fits: (part: string) => boolean): string {
  const [first = '', ...letters] = text
  let part = first
  for (const letter of letters) {
    if (!fits(part + letter)) break
    part += letter
  }
  return part
}
