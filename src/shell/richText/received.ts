import type { HtmlNode } from './nodes'

/** Rich text that somebody sent, without whatever in it is none. */
export function receivedNodes(nodes: unknown): HtmlNode[] {
  return Array.isArray(nodes) ? nodes.flatMap(receivedNode) : []
}

function receivedNode(node: unknown): HtmlNode[] {
  const { type, text, name, attrs, children } = Object(node) as Record<string, unknown>
  if (type === 'text') return typeof text === 'string' ? [{ type, text }] : []
  if (typeof name !== 'string') return []
  const written = Object.entries(Object(attrs)).filter(([, value]) => /string|number/.test(typeof value))
  return [
    {
      name,
      attrs: Object.fromEntries(written.map(([key, value]) => [key, String(value)])),
      children: receivedNodes(children),
    },
  ]
}
