import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'

export type ContentListScope = 'home' | 'circle' | 'demand' | 'goodnews' | 'goods'

export interface ContentListsChange {
  /** Kind of content: "dynamic", "businesses", "telegram", "goods" … */
  type: string
  operation: 'publish' | 'edit' | 'delete' | 'sort'
  /** Empty when the change is about more than one record, or one that had no id yet. */
  id: Id
  /** The lists that must refresh. */
  scopes: readonly ContentListScope[]
}

declare module '@/shell/events' {
  interface AppEvents {
    'content.lists.changed': ContentListsChange
  }
}

const everywhere: ContentListScope[] = ['home', 'circle', 'demand', 'goodnews', 'goods']

const scopesByType = new Map<string, ContentListScope[]>([
  ['dynamic', ['home', 'circle']],
  ['businesses', ['home', 'circle', 'demand']],
  ['telegram', ['home', 'circle', 'goodnews']],
  ['goods', ['home', 'circle', 'goods']],
])

/** Sends a write and, when the server did it, tells every list that shows such content. */
export async function withContentChange<R extends { code: unknown }>(
  write: () => Promise<R>,
  { type, operation, id = '' }: Omit<ContentListsChange, 'id' | 'scopes'> & { id?: Id },
): Promise<R> {
  const result = await write()
  if (Number(result.code) === 200) {
    emit('content.lists.changed', {
      type,
      operation,
      id,
      scopes: scopesByType.get(type) ?? everywhere,
    })
  }
  return result
}
