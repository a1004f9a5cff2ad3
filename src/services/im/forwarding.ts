import type { ImMessage } from '@/chat'
import { navigation } from '@/services/navigation'
import { noteSession } from '@/services/sessionGeneration'
import { logChatEntry } from './entryLog'

/** Messages on their way to other chats. They are handed over here, being too long for an address. */
export interface Forwarding {
  /** The oldest first. */
  messages: readonly ImMessage[]
  /** They go as one record. */
  merge: boolean
}

let chosen: (Forwarding & { isSameMember: () => boolean }) | undefined

/** Lets the member choose who gets them. */
export async function openForwarding(forwarding: Forwarding): Promise<void> {
  logChatEntry('forward', { count: forwarding.messages.length })
  chosen = { ...forwarding, isSameMember: noteSession() }
  await navigation.push('/pagesPackages/im/forward')
}

/** None after a reload. */
export const chosenForwarding = (): Forwarding | undefined => (chosen?.isSameMember() ? chosen : undefined)
