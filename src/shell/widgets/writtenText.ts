/** What stands in an editable element, and where each of its text nodes begins in it. */
interface WrittenText {
  text: string
  nodes: { node: Text; start: number }[]
}

export interface TextRange {
  start: number
  end: number
}

/** Lines mostly end with a plain "\n"; some keyboards and helpers make elements of them. */
export function readWrittenText(root: Element): WrittenText {
  const written: WrittenText = { text: '', nodes: [] }
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT)
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    if (node instanceof Text) {
      written.nodes.push({ node, start: written.text.length })
      written.text += node.data
    } else if (beginsLine(node)) written.text += '\n'
  }
  return written
}

/** A break at the end of its block only holds the caret's place. */
function beginsLine(element: Node): boolean {
  return element.nodeName === 'BR' ? element.nextSibling !== null : element.previousSibling !== null
}

/** The same stretch of text on the page. */
export function rangeOf({ nodes }: WrittenText, { start, end }: TextRange): Range {
  const range = document.createRange()
  const nodeAt = (place: number) => nodes.filter((node) => node.start <= place).at(-1)!
  const [first, last] = [nodeAt(start), nodeAt(end - 1)]
  range.setStart(first.node, start - first.start)
  range.setEnd(last.node, end - last.start)
  return range
}
