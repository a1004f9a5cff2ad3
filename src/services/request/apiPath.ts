import type { Id } from '@/services/values/fields'

/** An id can be missing in spite of its type. The path would name something else then, such as the whole list. */
function segment(id: Id): string {
  const text = String(id ?? '')
  if (['', '.', '..'].includes(text)) throw new Error('编号无效，请刷新后重试')
  return encodeURIComponent(text)
}

/**
 * The path of an operation on one record: `apiPath`/goods/detail/${id}``. Ids come from links, pushes and
 * codes, so each is encoded as one segment.
 */
export function apiPath([start, ...texts]: TemplateStringsArray, ...ids: Id[]): string {
  return ids.reduce<string>((path, id, index) => path + segment(id) + texts[index], start!)
}
