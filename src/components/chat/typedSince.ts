/** What was typed into a text at one place; nothing when the text has changed in another way. */
export function typedSince(before: string, now: string): string | undefined {
  const typed = now.length - before.length
  let start = 0
  while (start < before.length && before[start] === now[start]) start++
  const isAllElse = typed >= 0 && now.slice(start + typed) === before.slice(start)
  return isAllElse ? now.slice(start, start + typed) : undefined
}
