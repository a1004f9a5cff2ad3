import { chat, type ImConversation } from '@/chat'

/** The loaded chats that the member has not hidden or left, and whose names or last messages hold the words. */
export function shownConversations(
  words = '',
  isWanted: (conversation: ImConversation) => boolean = () => true,
): ImConversation[] {
  const text = words.trim().toLowerCase()
  return chat.conversations.loaded.filter(
    (conversation) =>
      isVisible(conversation) && isWanted(conversation) && (!text || wordsOf(conversation).includes(text)),
  )
}

const isVisible = ({ hidden, leave, is_temp }: ImConversation) => !hidden && !leave && !is_temp

const wordsOf = ({ title, group, note }: ImConversation) =>
  [title, group?.name ?? '', note].join(' ').toLowerCase()
