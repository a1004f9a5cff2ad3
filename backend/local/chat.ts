import { singleConversationId, type ImUserId } from '@/chat/protocol'
import type { Backend, Call } from '../api/context'
import { bodyOf, textOf, type Fields } from '../api/fields'
import { accountOf } from '../world/chat/accounts'
import { newId } from '../world/chat/cloud'
import { endToken, inboxOf } from '../world/chat/inbox'
import { deliver } from '../world/chat/messages'
import { addManyChats } from '../world/seed/chats/many'
import { memberNamed } from './members'

export function chatTools(front: Backend): void {
  /** Lets one member write to another. */
  front.post('/local/chat/message', async (c) => {
    const { from, to, type = 'text', body } = await bodyOf(c)
    const [from_uid, to_uid] = [userCalled(c, from), userCalled(c, to)]
    const message = deliver(c.var.world, {
      client_id: newId(c.var.world, 'local'),
      conversation_id: singleConversationId(from_uid, to_uid),
      from_uid,
      to_uid,
      type: textOf(type),
      body,
      client_create_time: c.var.world.now(),
    })
    return c.json(message)
  })

  /** Ends the chat tokens of a member at once. */
  front.post('/local/chat/expire', async (c) => {
    const user = userCalled(c, (await bodyOf(c)).member)
    const { tokens } = c.var.world.chat
    const ended = [...tokens.values()].filter((token) => token.user === user)
    for (const { token } of ended) endToken(c.var.world, token)
    return c.json(ended.length)
  })

  /** Cuts the live connections of a member. */
  front.post('/local/chat/cut', async (c) => {
    return c.json(cutPhones(c, userCalled(c, (await bodyOf(c)).member)))
  })

  /** Gives a member many conversations, and many messages in the first of them. */
  front.post('/local/chat/many', async (c) => {
    const { member, conversations, messages } = await bodyOf(c)
    const user = userCalled(c, member)
    // Nobody hears thousands of events: phones learn of it when they come back.
    cutPhones(c, user)
    return c.json(addManyChats(c.var.world, user, Number(conversations) || 1, Number(messages) || 1))
  })
}

function cutPhones(c: Call, user: ImUserId): number {
  const { phones } = inboxOf(c.var.world, user)
  const cut = [...phones]
  phones.clear()
  for (const phone of cut) phone.hangUp()
  return cut.length
}

const userCalled = (c: Call, member: Fields[string]): ImUserId =>
  accountOf(c.var.world, memberNamed(c, { member }))
