import { entriesOf, firstPresent } from '@/services/values/fields'
import type { Tag, TagRecord } from './api'

/** The tags behind the rows of a member's record. */
export function tagsOf(rows: readonly TagRecord[] | null | undefined): Tag[] {
  return entriesOf(rows).flatMap(({ id: rowId, tag_id, tag_name, tag }) => {
    const id = firstPresent(tag_id, rowId, tag?.id)
    return id === undefined ? [] : [{ id, tag_name: tag?.tag_name || tag_name || '' }]
  })
}
