/*
 * Answers the chat calls about accounts: what a phone needs when it starts, and the way between
 * the app's user ids and the chat's. A single id that leads nowhere is refused.
 */
import { noChatAccount } from '@/chat/protocol'
import { listOf } from '../api/fields'
import { Refusal } from '../refusal'
import { shownConversations } from '../world/chat/conversations'
import { inboxOf } from '../world/chat/inbox'
import { businessIdOf, chatIdOf, memberBehind, userNamed } from '../world/chat/people'
import { userOf, type Answerers } from './call'

export const accountCalls = {
  start: (world, me) => ({
    user: userNamed(world, me),
    unread: shownConversations(world, me).reduce((sum, { unread_count }) => sum + unread_count, 0),
    event: inboxOf(world, me).last,
  }),

  chatIdOf(world, _, { user_id }) {
    const id = chatIdOf(world, Number(user_id))
    if (!id) throw new Refusal('对方尚未开通聊天', noChatAccount)
    return id
  },

  businessIdOf(world, _, { user_id }) {
    const member = memberBehind(world, user_id)
    if (!member) throw new Refusal('无法识别聊天用户')
    return businessIdOf(member)
  },

  // Ids with nobody behind them are left out instead of refused, so the answer can be shorter than
  // the list asked for.
  users: (world, _, { ids }) =>
    listOf(ids)
      .filter((id) => memberBehind(world, id))
      .map((id) => userNamed(world, userOf(id))),
} satisfies Partial<Answerers>
