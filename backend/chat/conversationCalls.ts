/*
 * Answers the calls about a member's own conversations: listing, opening, changing and counting
 * them. Unread totals come from the shown conversations, so hidden ones don't add to them.
 */
import { textOf } from '../api/fields'
import {
  conversationOf,
  conversationRecord,
  openConversationWith,
  shownConversations,
  tellOfConversation,
} from '../world/chat/conversations'
import { borderOf, limitOf, userOf, type Answerers } from './call'

export const conversationCalls = {
  conversations(world, me, { conversation_id, before, isUnread, limit }) {
    // An id asked for directly gives one conversation or none, and neither the time border nor the
    // unread filter applies to it.
    const wanted = conversation_id
      ? [conversationOf(world, me, textOf(conversation_id)) ?? []].flat()
      : shownConversations(world, me).filter(
          ({ time, unread_count }) => time < borderOf(before) && (!isUnread || unread_count > 0),
        )
    return wanted.slice(0, limitOf(limit)).map((own) => conversationRecord(world, me, own))
  },

  addConversation: (world, me, { friend_uid }) =>
    conversationRecord(world, me, openConversationWith(world, me, userOf(friend_uid))),

  /** Changes nothing where there is nothing to change. */
  changeConversation(world, me, { id, hidden, unread_count }) {
    const own = conversationOf(world, me, textOf(id))
    if (!own) return null
    // This comes before the unread count is looked at, so hiding a conversation clears its count
    // in the same call. A count other than 0 is ignored.
    if (typeof hidden === 'boolean') own.hidden = hidden
    // Nobody can open a hidden one to read it.
    if (unread_count === 0 || own.hidden) own.unread_count = 0
    tellOfConversation(world, me, own.id)
    return null
  },

  unreadCounts(world, me) {
    const unread = shownConversations(world, me).filter(({ unread_count }) => unread_count > 0)
    return {
      total: unread.reduce((sum, { unread_count }) => sum + unread_count, 0),
      conversations: unread.map(({ id, unread_count }) => ({ id, unread_count })),
    }
  },
} satisfies Partial<Answerers>
