import { onScopeDispose } from 'vue'
import { contentIdOf, removeContent } from '@/services/feed/lists'
import { fieldsOf, toText } from '@/services/values/fields'
import { on } from '@/shell/events'

/**
 * Takes deleted posts out of a page's lists, and keeps them out of answers that were asked for before:
 *
 *     const { filterResult } = useDeletedContentFilter(() => [rows.value])
 *     const { data } = filterResult(await homeApi.homeFeed(query))
 */
export function useDeletedContentFilter(
  getLists: () => readonly unknown[][],
  onDeleted: (id: string) => unknown = () => {},
) {
  const deleted = new Set<string>()

  function remove(content: unknown): void {
    const id = contentIdOf(content)
    if (!id) return
    deleted.add(id)
    getLists().forEach((list) => removeContent(list, id))
    onDeleted(id)
  }

  onScopeDispose(on('content.deleted', remove))
  onScopeDispose(on('activity.delete', remove))

  const withoutDeleted = (rows: unknown[]) =>
    rows.filter((row) => !deleted.has(toText(fieldsOf(row).id)))

  function filterResult<Answer extends { data?: unknown }>(answer: Answer): Answer {
    const { data } = answer
    if (Array.isArray(data)) return { ...answer, data: withoutDeleted(data) }
    const { data: rows } = fieldsOf(data)
    if (!Array.isArray(rows)) return answer
    return { ...answer, data: { ...fieldsOf(data), data: withoutDeleted(rows) } }
  }

  return { filterResult }
}
