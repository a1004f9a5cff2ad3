import type { PageQuery } from './types'

/** A broken escape stays as it is: the value may come from a link that somebody typed. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Splits "/folder/page?a=1" into its route without the leading "/" and its decoded query. */
export function parsePageUrl(url: string): { route: string; query: PageQuery } {
  const mark = url.indexOf('?')
  const path = mark < 0 ? url : url.slice(0, mark)
  const query: Record<string, string> = {}
  for (const pair of mark < 0 ? [] : url.slice(mark + 1).split('&')) {
    if (!pair) continue
    const equals = pair.indexOf('=')
    const key = equals < 0 ? pair : pair.slice(0, equals)
    query[decode(key)] = equals < 0 ? '' : decode(pair.slice(equals + 1))
  }
  return { route: path.replace(/^\//, ''), query }
}
