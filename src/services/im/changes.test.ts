/*
 * Lets each change to the chat fail with a timeout and checks that what the cloud holds afterwards
 * decides whether the change counts as failed. For most changes the cloud is read twice, once with
 * the change in place and once without it. Creating a group has its own test, since the new group
 * must be told from similar ones and must not be made again.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { chat, type GroupMember, type ImConversation, type ImMessage } from '@/chat'
import { privateMapApi } from '@/services/contacts/api'
import { chatChanges } from './changes'
import { fakeConversation, imIdOf } from './testing'

const ben = imIdOf('8')
const failure = new Error('chat:fail timeout')
/**
 * The rejection is made at the call; one made here would stand unhandled until the test ran.
 */
const conversation = fakeConversation('group_5', { hide: () => Promise.reject(failure) })

beforeEach(() => {
  for (const name of ['change', 'invite', 'removeMembers', 'leave'] as const) {
    vi.spyOn(chat.groups, name).mockRejectedValue(failure)
  }
  vi.spyOn(chat.friends, 'remark').mockRejectedValue(failure)
})

/**
 * These helpers answer functions, because the table is built before the tests run: both states
 * replace the same method, and the later one would win at once.
 */
const groupIs = (record: object) => () =>
  vi.spyOn(chat.conversations, 'load').mockResolvedValue(record as ImConversation)
const remarkIs = (remark: string) => () =>
  vi.spyOn(chat.friends, 'load').mockResolvedValue({ friend_uid: ben, remark } as never)
/**
 * Fewer than a full page of 100, so groupMemberIds stops after one read.
 */
function membersAre(...ids: string[]) {
  const members = ids.map((id) => ({ user: { _id: imIdOf(id) } }) as GroupMember)
  return () => vi.spyOn(chat.groups, 'members').mockResolvedValue(members)
}

const changeName = () => chatChanges.changeGroup('5', { name: '茶友' })
const nameIs = (name: string) => groupIs({ group: { name } })

it.each([
  ['a new name', changeName, nameIs('茶友'), nameIs('旧名')],
  ['an invitation', () => chatChanges.invite('5', [ben]), membersAre('7', '8'), membersAre('7')],
  ['a removal', () => chatChanges.removeMember('5', ben), membersAre('7'), membersAre('7', '8')],
  ['leaving', () => chatChanges.leaveGroup('5'), groupIs({ leave: true }), groupIs({ leave: false })],
  ['a remark', () => chatChanges.remark(ben, '小本'), remarkIs('小本'), remarkIs('')],
  ['a deletion', () => chatChanges.hideConversation(conversation), groupIs({ hidden: true }), groupIs({ hidden: false })],
])('takes %s for failed only where the cloud does not have it', async (_, send, tellDone, tellUndone) => {
  // The call is the same both times and fails both times; only the state that is read back
  // differs.
  tellDone()
  await send()
  tellUndone()
  await expect(send()).rejects.toBe(failure)
})

it('makes no second group when the answer to the first was lost', async () => {
  const newGroup = { people: [ben], name: '茶友' }
  const create = vi.spyOn(chat.groups, 'create').mockRejectedValue(failure)
  const read = vi.spyOn(chat.conversations, 'loadMore').mockRejectedValueOnce(failure).mockResolvedValue()
  vi.spyOn(privateMapApi, 'systemInfo').mockResolvedValue({ response: { headers: {} } } as never)
  vi.spyOn(chat.groups, 'members').mockImplementation(async (id) => {
    const people = [imIdOf('7'), id === 'of others' ? imIdOf('9') : ben]
    return people.map((_id) => ({ user: { _id } }) as GroupMember)
  })
  const now = Date.now()
  const groupWith = (_id: string, time: number, ...messages: number[]) => {
    // One invited friend and the member make 2, which the search compares with the number of
    // people plus one.
    const group = { _id, name: '茶友', member_count: 2 }
    const conversation = fakeConversation(`group_${_id}`, { group: group as never, time })
    for (const create_time of messages) conversation.msg.add({ _id: 'm', create_time } as ImMessage)
    return conversation
  }
  // The search takes the first match, so the right group stands last. The others fail in turn: one
  // lacks Ben, one has a first message from a minute ago, and one without messages is itself a
  // minute old.
  const groups = [
    groupWith('of others', now),
    groupWith('in use', now, now - 60_000, now),
    groupWith('unused', now - 60_000),
    groupWith('new', now),
  ]
  vi.spyOn(chat.conversations, 'loaded', 'get').mockReturnValue(groups)
  // createGroup turns the timeout into a NetworkError with the same text, so the message is
  // compared and not the object.
  await expect(chatChanges.createGroup(newGroup)).rejects.toThrow(failure.message)
  expect(await chatChanges.createGroup(newGroup)).toBe('new')
  // Over both calls the group is created once and the list is read twice, the first time in vain.
  expect([create.mock.calls.length, read.mock.calls.length]).toEqual([1, 2])
})
