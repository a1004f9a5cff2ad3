/**
 * Texts are written as plain lines and sent as HTML. Blank lines part their blocks: "# " begins a heading, "- " and
 * "1. " the entries of a list, "!" names a picture; **stars** stress.
 */
export function htmlOf(text: string, pictureUrl: (name: string) => string = (name) => name): string {
  return text
    .trim()
    .split(/\n\n+/)
    .map((block) => blockOf(block, pictureUrl))
    .join('\n')
    .replace(/\*\*(.+?)\*\*/g, '<strong>$1</strong>')
}

function blockOf(block: string, pictureUrl: (name: string) => string): string {
  const lines = block.split('\n')
  const [, marks, heading] = /^(#{1,4}) (.+)$/.exec(block) ?? []
  if (marks) return `<h${marks.length}>${heading}</h${marks.length}>`
  if (block.startsWith('!')) return `<p><img src="${pictureUrl(block.slice(1))}" alt=""></p>`
  if (block.startsWith('- ')) return `<ul>${entriesOf(lines, /^- /)}</ul>`
  if (/^\d+\. /.test(block)) return `<ol>${entriesOf(lines, /^\d+\. /)}</ol>`
  return `<p>${lines.join('<br>')}</p>`
}

/** Words that somebody has typed, for HTML and SVG. */
export const escaped = (words: string): string => words.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

const entriesOf = (lines: string[], mark: RegExp): string =>
  lines.map((line) => `<li>${line.replace(mark, '')}</li>`).join('')
