/*
 * Seeds all chats: it registers colleagues, makes friends, opens accounts, and then writes the
 * talks between members, the meetings with strangers and the groups. The order counts, because
 * strangers are found by handle among the colleagues just registered, and a group given by size
 * takes its members from the opened accounts. Each conversation is written first, which yields its
 * id, and only then are its unread counts set.
 */
import { confirmChat, countChat } from '../../allowance'
import { setBlock } from '../../block'
import { openAccounts } from '../../chat/accounts'
import { createGroup, join } from '../../chat/membership'
import { chatIdFor } from '../../chat/people'
import { memberCalled, type Member } from '../../member'
import { befriend, friendsOf } from '../../relation'
import { hour } from '../../time'
import type { World } from '../../world'
import { seedColleagues } from './colleagues'
import { groups, type SeededGroup } from './groups'
import { strangers, type Stranger } from './strangers'
import type { Line } from './talk'
import { talks } from './talks'
import { userCalled, writeLines } from './writing'

/** Members whom nobody can write to; who has just registered is one of them. */
const withoutAccount = ['shihaitao', 'hemingzhu', '']

/** The friends of 周嘉宁: more than a list shows at once, and one of them without an account. */
const friendCount = 76

export function seedChats(world: World): void {
  // Taken before the colleagues are registered, as they are added to the accounts separately
  // below; the strangers among them have handles and would otherwise be in both lists.
  const others = world.members.where(({ handle }) => !withoutAccount.includes(handle))
  const me = memberCalled(world, 'zhoujianing')
  const colleagues = seedColleagues(world)
  // Fills up to friendCount from the colleagues who come after the strangers, so that no stranger
  // becomes a friend. With 16 friends already there, 60 are missing, and colleagues 6 to 65 are
  // taken.
  const missing = friendCount - friendsOf(world, me).length
  for (const colleague of colleagues.slice(strangers.length, strangers.length + missing)) {
    befriend(world, me, colleague)
  }
  openAccounts(world, [...others, ...colleagues])

  for (const { between, lines, hoursAgo, unread = 0 } of talks) {
    const id = writeLines(world, { to: between }, lines, hoursAgo)
    leaveUnread(world, id, userCalled(world, between[0]), unread)
  }
  strangers.forEach((stranger, index) => meetStranger(world, me, stranger, 9 + index * 31))
  for (const group of groups) seedGroup(world, group)
}

/** Everybody has read everything, but for one. */
function leaveUnread({ chat }: World, id: string, reader: string, unread: number): void {
  // Conversations are kept for each owner apart, so the same id is looked up with everyone;
  // whoever does not have it is passed over.
  for (const [owner, conversations] of chat.conversations) {
    const own = conversations.get(id)
    if (own) own.unread_count = owner === reader ? unread : 0
  }
}

/**
 * Everything sent comes before everything received, and all that was received counts as unread.
 * The messages are then counted one by one for each direction, ahead of any confirmation or block.
 * The caller spaces the strangers 31 hours apart: 9, 40, 71 and so on.
 */
function meetStranger(world: World, me: Member, stranger: Stranger, hoursAgo: number): void {
  const { handle, sent = [], received = [], confirmed = [], blocks } = stranger
  const other = memberCalled(world, handle)
  const lines = [
    ...sent.map((text): Line => [me.handle, text]),
    ...received.map((text): Line => [handle, text]),
  ]
  const id = writeLines(world, { to: [me.handle, handle] }, lines, hoursAgo)
  leaveUnread(world, id, chatIdFor(me.id), received.length)
  for (const _ of sent) countChat(world, me, other, '')
  for (const _ of received) countChat(world, other, me, '')
  if (confirmed.includes('zhoujianing')) confirmChat(world, me, other)
  if (confirmed.includes('stranger')) confirmChat(world, other, me)
  if (blocks) setBlock(world, other, me, 'chat', true)
}

function seedGroup(world: World, seeded: SeededGroup): void {
  const { name, owner, managers = [], notice = '', lines, hoursAgo, unread = 0 } = seeded
  // Sixty days back, which has to stay further than the oldest line of any group, or messages
  // would be older than the group and its members.
  const founded = world.now() - 60 * 24 * hour
  const group = createGroup(world, userCalled(world, owner), name, founded)
  Object.assign(group, { notice, notice_time: notice ? founded : null })
  for (const handle of managers) join(world, group, userCalled(world, handle), 1, founded)
  for (const user of membersFor(world, seeded)) join(world, group, user, 0, founded)
  const id = writeLines(world, { group_id: group._id }, lines, hoursAgo)
  leaveUnread(world, id, userCalled(world, 'zhoujianing'), unread)
}

/**
 * A number takes the first so many accounts in the order in which they are kept, or all of them if
 * there are fewer.
 */
const membersFor = (world: World, { members }: SeededGroup) =>
  typeof members === 'number'
    ? [...world.chat.accounts.keys()].slice(0, members)
    : members.map((handle) => userCalled(world, handle))
