/** Comments, declarations and tags. What is never closed ends with the text, which is read only once so. */
const markup = /<!--(?:[\s\S]*?-->|[\s\S]*)|<![^>]*>?|<(\/?)([a-z][^\s/>]*)[^>]*>?/gi
const emptyElements = new Set(
  'area base br col embed hr img input link meta param source track wbr'.split(' '),
)

/** Cuts a long HTML text between the elements that stand in no other, so that the phone can draw part after part. */
export function splitDocument(html: string, size = 0): string[] {
  if (!html.trim()) return []
  if (!size || html.length <= size) return [html]
  const chunks = ['']
  for (const part of topLevelParts(html)) {
    const last = chunks.at(-1)!
    if (last && last.length + part.length > size) chunks.push(part)
    else chunks[chunks.length - 1] = last + part
  }
  return chunks
}

/** One part for each element, with the text before it. A text whose elements stay open is one part. */
function topLevelParts(html: string): string[] {
  const parts: string[] = []
  const open: string[] = []
  let start = 0
  for (const { 0: tag, 1: slash, 2: written, index } of html.matchAll(markup)) {
    if (!written || !tag.endsWith('>')) continue
    const name = written.toLowerCase()
    if (slash) open.length = open.includes(name) ? open.lastIndexOf(name) : open.length
    else if (!emptyElements.has(name) && !/\/\s*>$/.test(tag)) open.push(name)
    if (open.length) continue
    parts.push(html.slice(start, index + tag.length))
    start = index + tag.length
  }
  const last = parts.pop() ?? ''
  return open.length ? [html] : [...parts, last + html.slice(start)]
}
