import type { ImMessage } from '@/chat'
import { fieldsOf } from '@/services/values/fields'

/** What the components of messages draw: also a message that is only about to be sent. */
export type ShownMessage = Partial<ImMessage>

/** Whoever sends a message writes its body, so any field can be missing, or of another kind. */
export function bodyOf<T extends object>({ body }: ShownMessage): { [K in keyof T]?: unknown } {
  return fieldsOf(body) as { [K in keyof T]?: unknown }
}
