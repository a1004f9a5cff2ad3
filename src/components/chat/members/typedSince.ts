/** What was typed into a text at one place; nothing once the text is shorter than it was. */
export function typedSince(before: string, now: string): string | undefined {
  const typed = now.length - before.length
  if (typed < 0) return
  let start = 0
  while (start < before.length && before[start] === now[start]) start++
  return now.slice(start, start + typed)
}
