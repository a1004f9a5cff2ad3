import type { QueryParams, RequestOptions } from './types'

/**
 * The server reads lists from pairs named `key[]`, which become part of the address. What is left goes
 * to the request as plain data; null values are dropped.
 */
export function withParams(
  url: string,
  params: QueryParams,
): Pick<RequestOptions, 'url' | 'data'> {
  const pairs: string[] = []
  const data: Record<string, unknown> = {}
  for (const [key, value] of Object.entries(params)) {
    if (Array.isArray(value)) pairs.push(...value.map((entry) => pairOf(key, entry)))
    else if (value != null) data[key] = value
  }
  const query = pairs.join('&')
  return {
    url: query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url,
    data: Object.keys(data).length ? data : undefined,
  }
}

function pairOf(key: string, entry: unknown): string {
  return `${encodeURIComponent(`${key}[]`)}=${encodeURIComponent(String(entry))}`
}
