import type { HtmlNode } from './nodes'

/** Levels in each other. No text needs more, and thousands would stop whatever reads them. */
const deepest = 50

/** Rich text that somebody sent, without whatever in it is none. */
export function receivedNodes(nodes: unknown, level = 0): HtmlNode[] {
  return Array.isArray(nodes) && level < deepest ? nodes.flatMap((node) => receivedNode(node, level)) : []
}

function receivedNode(node: unknown, level: number): HtmlNode[] {
  const { type, text, name, attrs, children } = Object(node) as Record<string, unknown>
  if (type === 'text') return typeof text === 'string' ? [{ type, text }] : []
  if (typeof name !== 'string') return []
  const written = Object.entries(Object(attrs)).filter(([, value]) => /string|number/.test(typeof value))
  return [
    {
      name,
      attrs: Object.fromEntries(written.map(([key, value]) => [key, String(value)])),
      children: receivedNodes(children, level + 1),
    },
  ]
}
