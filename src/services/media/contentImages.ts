import { resolveImageUrl } from './imageUrls'

/**
 * Pictures inside content that is drawn as a whole: rich texts and map markers. Content whose
 * pictures need no change stays the same object, so that it isn't drawn anew.
 */

interface RichTextNode {
  type?: string
  name?: string
  attrs?: Record<string, string>
  children?: RichTextNode[]
  text?: string
}

interface MarkerIcons {
  iconPath?: string
  options?: { iconPath?: string } | null
}

function patched<T extends object>(record: T, changes: Partial<T>): T {
  const keys = Object.keys(changes) as (keyof T)[]
  return keys.every((key) => record[key] === changes[key]) ? record : { ...record, ...changes }
}

function mapped<T>(list: T[], change: (item: T) => T): T[] {
  const result = list.map(change)
  return result.every((item, index) => item === list[index]) ? list : result
}

/** Passes the pictures of HTML, or of a list of elements, through `resolveImageUrl`. */
export function resolveRichTextImages(content: string | null | undefined): string
export function resolveRichTextImages(content: RichTextNode[]): RichTextNode[]
export function resolveRichTextImages(
  content: string | RichTextNode[] | null | undefined,
): string | RichTextNode[] {
  if (Array.isArray(content)) return mapped(content, resolveNode)
  return (content ?? '').replace(imageTag, (tag) => tag.replace(attribute, resolveAttribute))
}

/** Neither pattern reads a text twice: broken markup from outside must not hold up the app. */
const imageTag = /<img(?=[\s/])(?:"[^"]*"?|'[^']*'?|[^"'>])*/gi
const attribute = /([^\s"'=<>/]+)(?:(\s*=\s*)("[^"]*"|'[^']*'|[^\s"'>][^\s>]*))?/g

function holdsSource(attributeName: string): boolean {
  return ['src', 'data-src', 'original-src'].includes(attributeName.toLowerCase())
}

function resolveAttribute(text: string, name: string, equals = '', value = ''): string {
  if (!holdsSource(name)) return text
  const quote = /^["']/.exec(value)?.[0]
  const source = (quote ? value.slice(1, -1) : value).replace(/&amp;/gi, '&')
  const resolved = resolveImageUrl(source)
  if (resolved === source) return text
  return name + equals + (quote ?? '"') + encodeAttribute(resolved) + (quote ?? '"')
}

/** Once its process is decoded, an address can hold quotes, which would end the attribute. */
function encodeAttribute(value: string): string {
  return value
    .replaceAll('&', '&amp;')
    .replaceAll('"', '&quot;')
    .replaceAll("'", '&#39;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
}

function resolveNode(node: RichTextNode): RichTextNode {
  const { name, attrs, children } = node
  return patched(node, {
    ...(name?.toLowerCase() === 'img' && attrs && { attrs: resolveSources(attrs) }),
    ...(children && { children: mapped(children, resolveNode) }),
  })
}

function resolveSources(attrs: Record<string, string>): Record<string, string> {
  const sources = Object.entries(attrs).filter(([name]) => holdsSource(name))
  const resolved = sources.map(([name, url]) => [name, resolveImageUrl(url)])
  return patched(attrs, Object.fromEntries(resolved))
}

/** Passes the icons of map markers through `resolveImageUrl`; what is no list stays as it is. */
export function resolveIconPaths<T>(markers: T): T {
  return Array.isArray(markers) ? (mapped(markers, resolveMarker) as T) : markers
}

function resolveMarker<T extends MarkerIcons>(marker: T): T {
  const { iconPath, options } = marker
  return patched<MarkerIcons>(marker, {
    ...(iconPath && { iconPath: resolveImageUrl(iconPath) }),
    ...(options?.iconPath && {
      options: patched(options, { iconPath: resolveImageUrl(options.iconPath) }),
    }),
  }) as T
}
