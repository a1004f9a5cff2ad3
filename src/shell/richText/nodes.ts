/** HTML as data. */
export type HtmlNode =
  | { type: 'text'; text: string }
  | { type?: undefined; name: string; attrs?: Record<string, string>; children?: HtmlNode[] }

type HtmlElement = Extract<HtmlNode, { name: string }>

const inert = document.implementation.createHTMLDocument()

/**
 * What a member can write: text, line breaks, pictures, mentions of people and links to the web. Of all else only its
 * text is left, wherever it comes from, so nothing that somebody sent ever runs here.
 */
export function writtenNodes(nodes: readonly HtmlNode[]): HtmlNode[] {
  const written: HtmlNode[] = []

  function addText(text: string): void {
    text.split('\n').forEach((line, index) => {
      const last = written.at(-1)
      if (index) written.push({ name: 'br' })
      if (line && !index && last?.type === 'text') last.text += line
      else if (line) written.push({ type: 'text', text: line })
    })
  }

  function add(node: HtmlNode, index: number, siblings: readonly HtmlNode[]): void {
    if (node.type === 'text') return addText(node.text)
    const element = writtenElement(node)
    if (element) return void written.push(element)
    if (beginsLine(node, index, siblings)) addText('\n')
    node.children?.forEach(add)
  }

  nodes.forEach(add)
  return written
}

function writtenElement({ name, attrs = {}, children = [] }: HtmlElement): HtmlElement | undefined {
  if (name === 'img') return attrs.src ? { name, attrs: pick(attrs, ['src', 'width', 'height']) } : undefined
  const text = textOf(children)
  if (!text) return undefined
  const kept = { name, children: [{ type: 'text', text } as const] }
  if (isMention({ name, attrs })) return { ...kept, attrs: pick(attrs, ['class', 'user_id']) }
  if (name === 'a' && /^https?:\/\//i.test(attrs.href ?? '')) return { ...kept, attrs: pick(attrs, ['href']) }
}

export function isMention(node: HtmlNode): boolean {
  return node.type !== 'text' && node.attrs?.class === 'nickname' && Boolean(node.attrs.user_id)
}

function pick(attrs: Record<string, string>, names: string[]): Record<string, string> {
  return Object.fromEntries(names.filter((name) => attrs[name]).map((name) => [name, attrs[name]!]))
}

/** Browsers make elements of some lines. A break at the end of its block only holds the caret's place. */
function beginsLine({ name }: HtmlElement, index: number, siblings: readonly HtmlNode[]): boolean {
  return name === 'br' ? index < siblings.length - 1 : /^(div|p|li|tr|h\d)$/.test(name) && index > 0
}

/** As it reads; pictures have no text. */
export function textOf(nodes: readonly HtmlNode[]): string {
  return nodes
    .map((node) => (node.type === 'text' ? node.text : node.name === 'br' ? '\n' : textOf(node.children ?? [])))
    .join('')
}

/** Runs and loads nothing of it. */
export function parseHtml(html: string): HtmlNode[] {
  return readNodes(new DOMParser().parseFromString(html, 'text/html').body)
}

export function readNodes(parent: Node): HtmlNode[] {
  return [...parent.childNodes].flatMap((node): HtmlNode[] => {
    if (node instanceof Text) return [{ type: 'text', text: node.data }]
    if (!(node instanceof Element)) return []
    const attrs = Object.fromEntries([...node.attributes].map(({ name, value }) => [name, value]))
    return [{ name: node.localName, attrs, children: readNodes(node) }]
  })
}

export function htmlOf(nodes: readonly HtmlNode[]): string {
  const root = inert.createElement('div')
  root.append(...nodes.map(makeNode))
  return root.innerHTML
}

/** Its pictures load once it stands on the page. */
export function makeNode(node: HtmlNode): Text | HTMLElement {
  if (node.type === 'text') return inert.createTextNode(node.text)
  const element = inert.createElement(node.name)
  for (const [name, value] of Object.entries(node.attrs ?? {})) element.setAttribute(name, value)
  element.append(...(node.children ?? []).map(makeNode))
  return element
}
