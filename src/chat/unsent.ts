import { readValue, removeValue, storedKeys, writeValue } from '@/shell/storage'
import { state } from './state'
import type { ImMessage } from './types'

/** Messages that the cloud hasn't confirmed stay on the phone, so that a reload loses none. */
const prefix = () => `im:unsent:${state.currentUser._id}:`
const keyOf = (clientId: string) => prefix() + clientId

export function keepUnsent(message: ImMessage): void {
  const { __beforeRetriesAction, ...kept } = message
  // Nobody could upload its file after a reload; once that is done, it is kept.
  if (/"(blob:|_doc\/)/.test(JSON.stringify(kept.body) ?? '')) return
  try {
    writeValue(keyOf(message.client_id!), kept)
  } catch {
    // A full phone still sends it.
  }
}

export function forgetUnsent(clientId: string): void {
  try {
    removeValue(keyOf(clientId))
  } catch {
    // Where storage is forbidden, nothing was kept.
  }
}

/** In the order in which they were written. */
export function unsentIn(conversationId: string): ImMessage[] {
  return storedKeys()
    .filter((key) => key.startsWith(prefix()))
    // Another tab can have sent it just now.
    .flatMap((key) => (readValue(key) as ImMessage | undefined) ?? [])
    .filter(({ conversation_id }) => conversation_id === conversationId)
    .sort((one, other) => one.client_create_time - other.client_create_time)
}
