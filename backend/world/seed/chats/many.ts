/*
 * Makes one user's list of conversations long, and one of those conversations long as well.
 * Everybody who writes is newly made by addCrowd and given an account first. All messages go
 * through the inner write, whose shared counter makes each a minute younger than the one before.
 */
import { singleConversationId, type ImUserId } from '@/chat/protocol'
import { openAccounts } from '../../chat/accounts'
import { newId } from '../../chat/cloud'
import { deliver } from '../../chat/messages'
import { chatIdFor } from '../../chat/people'
import { minute } from '../../time'
import type { World } from '../../world'
import { addCrowd } from '../crowd'

const phrases = [
  '您好，请问您公司还接新项目吗？',
  '收到，谢谢！',
  '资料发您邮箱了，请查收。',
  '明天下午三点方便通个电话吗？',
  '价格可以再谈，关键是交期。',
  '这批货今天发出，预计后天到。您那边安排好卸货的人手，仓库的地址和联系人麻烦再核对一遍，上次就是少写了门牌号。',
  '好的。',
  '改天一起喝茶。',
]

/** Lets so many strangers write to somebody, and the first one most. Answers with the long conversation's id. */
export function addManyChats(
  world: World,
  user: ImUserId,
  conversations: number,
  messages: number,
): string {
  const strangers = addCrowd(world, conversations)
  openAccounts(world, strangers)
  const [first = user, ...others] = strangers.map(({ id }) => chatIdFor(id))
  // Counted down by each write. With 3 conversations and 10 messages there are 12 writes, at ages
  // 13 down to 2 minutes.
  let age = conversations + messages

  function write(from_uid: ImUserId, to_uid: ImUserId): string {
    const create_time = world.now() - age-- * minute
    const sent = {
      client_id: newId(world, 'seed'),
      conversation_id: singleConversationId(from_uid, to_uid),
      from_uid,
      to_uid,
      type: 'text',
      body: phrases[age % phrases.length],
      client_create_time: create_time,
    }
    return deliver(world, sent, { create_time }).conversation_id
  }

  // Written first, so the long conversation ends up the most recent.
  for (const other of others) write(other, user)
  // Stops one short, as the return writes the last message. Every third is the user's answer; the
  // last comes from the stranger.
  for (let count = 1; count < messages; count++) {
    if (count % 3) write(first, user)
    else write(user, first)
  }
  return write(first, user)
}
