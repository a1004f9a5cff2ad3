import { fieldsOf, toText, type Fields, type Id } from '@/services/values/fields'
import type { ContentRecord } from './records'

/** What lists of posts hear of a single one, and how they find it. */

/** New values of a post's fields. */
export type ContentChanges = Pick<
  ContentRecord,
  'is_user_like' | 'like_number' | 'content_like_data' | 'comment_count' | 'comment'
>

export interface ContentUpdatedEvent {
  id: Id
  /** Without them each list asks the server. */
  changes?: ContentChanges
}

type ContentReference = Id | Fields<{ id: Id; detail: Fields<{ id: Id }>; content_id: Id }>

declare module '@/shell/events' {
  interface AppEvents {
    'content.updated': ContentUpdatedEvent
    'content.deleted': ContentReference
    'activity.delete': ContentReference
  }
}

/** The id of the post that an event or a record names, as text; the value itself may be the id. */
export function contentIdOf(value: unknown): string {
  if (typeof value !== 'object') return toText(value)
  const { id, detail, content_id } = fieldsOf(value)
  return toText(id ?? fieldsOf(detail).id ?? content_id)
}

/** Lists hold other things between their posts, such as groups of videos, whose ids may be the same. */
export function isContent(item: unknown, id: string): boolean {
  const { id: own, kind = 'content' } = fieldsOf(item)
  return kind === 'content' && toText(own) === id
}

/** Takes a post out of a list, which stays the same list; answers how many entries went. */
export function removeContent(list: unknown[], itemOrId: unknown): number {
  const id = contentIdOf(itemOrId)
  const kept = list.filter((item) => !id || !isContent(item, id))
  const removed = list.length - kept.length
  if (removed) list.splice(0, list.length, ...kept)
  return removed
}
