import { chat, type ImConversation, type ImUserId } from '@/chat'
import { navigation } from '@/services/navigation'
import { topPage } from '@/shell/pages/stack'
import { noteMember } from './member'
import { ensureReady } from './signIn'
import { imState } from './state'

/** The next conversations of the list, or the first ones of a new one. */
export async function loadConversations(reset = false): Promise<void> {
  await ensureReady()
  if (reset) chat.conversations.reset()
  await chat.conversations.loadMore()
}

export const unreadCount = (): number => chat.state.unreadCount

export const unreadParts = (): { im: number } => ({ im: imState.ready ? unreadCount() : 0 })

export const hasUnloadedUnreadConversations = (): boolean =>
  imState.ready && chat.conversations.hasUnloadedUnread

/** Opens nothing for whoever has gone on to another page before the chat is ready. */
export async function openConversation(id: string): Promise<void> {
  const page = topPage()
  await ensureReady()
  if (!id) throw new Error('会话不存在')
  if (topPage() === page) await navigation.push('/pagesChat/chat/chat', { conversation_id: id })
}

/**
 * The conversation with a new friend, which may not stand in the cloud yet. `reveal` brings one back that the member
 * has hidden.
 */
export async function ensureSingleConversation(
  friend: ImUserId,
  { reveal = false, isCurrent }: { reveal?: boolean; isCurrent?: () => boolean } = {},
): Promise<ImConversation> {
  const { check } = noteMember(isCurrent)
  const { conversations, state } = chat
  if (!friend || friend === state.currentUser._id) throw new Error('好友账号异常')
  const id = conversations.idWith(friend)
  const record = await conversations.record(id)
  check()
  if (!record) await conversations.addRecord(friend)
  else if (reveal && record.hidden) await conversations.changeRecord(id, { hidden: false })
  check()
  const conversation = await conversations.load(id)
  check()
  if (!conversation || conversation.is_temp) throw new Error('会话同步未完成，请重试')
  return conversation
}
