import { showableUrl } from '../files'
import { signsOf } from '../signs'
import { htmlOf, isMention, makeNode, parseHtml, readNodes, writtenNodes, type HtmlNode } from './nodes'

/** An editable element with text, pictures and mentions, as the page works with it. */
export interface RichField {
  nodes(): HtmlNode[]
  /** Replaces all that stands there, and reports nothing. */
  show(nodes: readonly HtmlNode[]): void
  /** Where the caret last was, in place of what is selected or of what was `typed` just before it. */
  insert(nodes: readonly HtmlNode[], typed?: RegExp): void
  /** The selection, or else the sign, picture or mention before the caret. */
  deleteBack(): void
  /** Takes back the last insertion and what was typed since. False when that is the browser's to do. */
  undo(): boolean
  /** Puts the caret back to where it last was. */
  focus(): void
  /** To be called after each change by the member, but not while a word is composed. */
  tidy(): void
  dispose(): void
}

const longestHistory = 10

export function createRichField(element: HTMLElement, report: () => void): RichField {
  /** Follows all changes around it, also while the field has no focus. */
  let caret = endOf(element)
  let snapshots: string[] = []
  /** What the browser remembers of the time before would bring back parts of texts that are gone. */
  let browserStart = ''

  const nodes = () => writtenNodes(readNodes(element).map(withSource))
  const html = () => htmlOf(nodes())

  function rememberCaret(): void {
    const selection = document.getSelection()
    const range = selection?.rangeCount ? selection.getRangeAt(0).cloneRange() : undefined
    if (!range || !element.contains(range.commonAncestorContainer)) return
    if (leaveMentions(range)) select(range)
    caret = range
  }

  function placeCaret(range: Range): void {
    caret = range
    if (document.activeElement === element) select(range)
  }

  function write(content: readonly HtmlNode[]): void {
    element.replaceChildren(makeContent(content))
    browserStart = html()
    placeCaret(endOf(element))
  }

  function saveSnapshot(): void {
    snapshots = [...snapshots, html()].slice(-longestHistory)
  }

  function finish(range: Range): void {
    element.normalize()
    tidy()
    browserStart = html()
    placeCaret(range)
    scrollTo(range, element)
    report()
  }

  /** Who deletes what holds the caret's place behind a mention means the mention. */
  function tidy(): void {
    for (const mention of element.querySelectorAll('[user_id]')) {
      const { nextSibling: next } = mention
      if (!(next instanceof Text && next.data)) mention.remove()
    }
  }

  document.addEventListener('selectionchange', rememberCaret)

  return {
    nodes,
    tidy,
    show(content) {
      snapshots = []
      write(content)
    },
    insert(content, typed) {
      saveSnapshot()
      rememberCaret()
      const range = caret.cloneRange()
      if (typed) includeTyped(range, typed)
      range.deleteContents()
      const inserted = makeContent(content)
      const last = inserted.lastChild
      range.insertNode(inserted)
      if (last) range.setStartAfter(last)
      range.collapse(true)
      finish(range)
      saveSnapshot()
    },
    deleteBack() {
      rememberCaret()
      const range = caret.cloneRange()
      if (range.collapsed) includePrevious(range, element)
      range.deleteContents()
      finish(range)
    },
    undo() {
      const current = html()
      const earlier = snapshots.pop()
      const wanted = earlier === current ? snapshots.pop() : earlier
      if (wanted === undefined) return current === browserStart
      write(writtenNodes(parseHtml(wanted)))
      report()
      return true
    },
    focus() {
      rememberCaret()
      const range = caret
      element.focus()
      select(range)
    },
    dispose: () => document.removeEventListener('selectionchange', rememberCaret),
  }
}

/** The address by which a picture is shown is not the one by which it is known. */
function withSource(node: HtmlNode): HtmlNode {
  const source = node.type !== 'text' && node.attrs?.['data-source']
  return source ? { ...node, attrs: { ...node.attrs, src: source } } : node
}

function makeContent(nodes: readonly HtmlNode[]): DocumentFragment {
  const content = document.createDocumentFragment()
  nodes.forEach((node, index) => {
    if (node.type !== 'text' && node.name === 'br') return content.append('\n')
    const made = makeNode(node)
    if (made instanceof HTMLImageElement) showPicture(made)
    content.append(made)
    if (!isMention(node)) return
    ;(made as HTMLElement).contentEditable = 'false'
    const next = nodes[index + 1]
    if (next?.type !== 'text' && next?.name !== 'br') content.append(' ')
  })
  content.normalize()
  return content
}

function showPicture(picture: HTMLImageElement): void {
  const source = picture.getAttribute('src')!
  const address = showableUrl(source)
  picture.alt = '图片'
  picture.dataset.source = source
  picture.removeAttribute('src')
  if (typeof address === 'string') picture.src = address
  else void address.then((url) => (picture.src = url))
}

function endOf(element: Element): Range {
  const range = document.createRange()
  range.selectNodeContents(element)
  range.collapse(false)
  return range
}

function select(range: Range): void {
  const selection = document.getSelection()
  selection?.removeAllRanges()
  selection?.addRange(range)
}

/** A mention is chosen whole, and nothing can be typed into it. True when that has changed the range. */
function leaveMentions(range: Range): boolean {
  const [first, last] = [range.startContainer, range.endContainer].map((node) => node.parentElement?.closest('[user_id]'))
  const isCaret = range.collapsed
  if (last) range.setEndAfter(last)
  if (isCaret) range.collapse(false)
  else if (first) range.setStartBefore(first)
  return Boolean(first || last)
}

function includeTyped(range: Range, typed: RegExp): void {
  const { startContainer: node, startOffset } = range
  if (!(node instanceof Text)) return
  const [found = ''] = typed.exec(node.data.slice(0, startOffset)) ?? []
  range.setStart(node, startOffset - found.length)
}

const longestSign = 20

function includePrevious(range: Range, element: Element): void {
  const { startContainer: node, startOffset: offset } = range
  const isInText = node instanceof Text && offset > 0
  const previous = isInText ? node : node === element ? node.childNodes[offset - 1] : node.previousSibling
  if (previous instanceof Text) {
    const text = previous.data.slice(0, isInText ? offset : undefined)
    const last = signsOf(text.slice(-longestSign)).at(-1) ?? ''
    range.setStart(previous, text.length - last.length)
  } else if (previous) range.setStartBefore(previous)
}

/** Browsers do it only for what is typed. */
function scrollTo(range: Range, element: Element): void {
  const line = range.getBoundingClientRect()
  const box = element.getBoundingClientRect()
  if (line.height) element.scrollTop += Math.max(0, line.bottom - box.bottom) + Math.min(0, line.top - box.top)
}
