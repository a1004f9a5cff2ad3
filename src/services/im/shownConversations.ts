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

/** A friend is found by their own name, too, where the title is the member's remark. */
const wordsOf = ({ title, user_info, group, note }: ImConversation) =>
  [title, user_info?.nickname ?? '', group?.name ?? '', note].join(' ').toLowerCase()
