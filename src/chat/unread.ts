import { shallowReactive } from 'vue'
import { on } from '@/shell/events'
import { call } from './calls'
import { joined } from './joined'
import { state } from './state'

/** Of all conversations, whether they are loaded or not; those without unread messages may be missing. */
const counts = shallowReactive(new Map<string, number>())

/** Changed here while the cloud counts: newer than its answer. */
const changed = new Set<string>()

on('chat.forget', () => {
  counts.clear()
  changed.clear()
})

export const unreadIn = (conversationId: string): number => counts.get(conversationId) ?? 0

export const unreadConversations = (): string[] => [...counts].flatMap(([id, count]) => (count ? [id] : []))

export function setUnread(conversationId: string, count: number): void {
  state.unreadCount += count - unreadIn(conversationId)
  counts.set(conversationId, count)
  changed.add(conversationId)
}

export function setAllUnread(conversations: readonly { id: string; unread_count: number }[]): void {
  const counted = new Map(conversations.map(({ id, unread_count }) => [id, unread_count]))
  for (const id of new Set([...counts.keys(), ...counted.keys()])) {
    if (!changed.has(id)) setUnread(id, counted.get(id) ?? 0)
  }
}

export const refreshUnread = joined(async () => {
  changed.clear()
  const { conversations } = await call('unreadCounts', {})
  setAllUnread(conversations)
})
