/*
 * Tests group chats through the calls that phones make: who gets messages, who may be invited, who
 * manages a group, and what somebody sees after being removed. startGroup builds a fresh backend
 * for most of them, with an owner, one member and an outsider. get returns the data of a call that
 * should succeed, while ask gives the whole answer, so refusals are read from its errMsg.
 */
import { expect, it } from 'vitest'
import { startBackend } from '../testing'
import { closeChatAccount } from '../world/chat/closing'
import { memberCalled } from '../world/member'
import { befriend } from '../world/relation'
import { joinChat, textTo } from './testing'

async function startGroup() {
  const backend = startBackend()
  const { world } = backend
  // The owner befriends both, so the outsider can be invited later without further steps. The
  // group itself starts with only the owner and the member.
  for (const friend of ['suzhiqing', 'luoyongjian']) {
    befriend(world, memberCalled(world, 'xuhuimin'), memberCalled(world, friend))
  }
  const owner = await joinChat(backend, 'xuhuimin')
  const member = await joinChat(backend, 'suzhiqing')
  const outsider = await joinChat(backend, 'luoyongjian')
  const people = { user_ids: [member.id], group_id: false as const }
  const { group_id } = await owner.get('chooseUserIntoGroup', people)
  const conversation_id = `group_${group_id}`
  const textFrom = (body: string) => textTo(conversation_id, { group_id }, body)
  return { backend, owner, member, outsider, group_id, conversation_id, textFrom }
}

it('reaches everybody in it, and nobody else', async () => {
  const { owner, member, outsider, conversation_id, textFrom } = await startGroup()
  // Both phones listen before the message is sent, so an empty list for the outsider means that
  // nothing came.
  const phones = [member.listen(), outsider.listen()]
  await owner.get('sendMessage', textFrom('大家好'))
  const [row] = await member.get('conversations', { limit: 1 })
  const group = { member_count: 2 }
  expect(row).toMatchObject({ id: conversation_id, title: '许慧敏、苏芷晴', unread_count: 1, group })
  const heard = phones.map((phone) => phone.events().map(({ name }) => name))
  // The member's phone hears of the conversation first and then of the message.
  expect(heard).toEqual([['conversation', 'message'], []])
  expect((await outsider.ask('sendMessage', textFrom('我也在？'))).errMsg).toBe('你不在该群聊中')
  const [own] = await owner.get('conversations', { limit: 1 })
  // The same message has two notes: the sender's row shows the bare text, the other member's row
  // puts the sender's nickname in front.
  expect([own!.note, row!.note]).toEqual(['大家好', '许慧敏：大家好'])
})

it('takes in only friends of whoever invites them', async () => {
  const { backend, owner, member, outsider, group_id } = await startGroup()
  const stranger = await joinChat(backend, '13800200064')
  const refused = [
    await stranger.ask('chooseUserIntoGroup', { user_ids: [member.id], group_id: false }),
    await owner.ask('chooseUserIntoGroup', { user_ids: [stranger.id], group_id }),
  ]
  // The first refusal is for a stranger who invites the member, the second for the owner who
  // invites the stranger. The friendship is missing both ways.
  expect(refused.map(({ errMsg }) => errMsg)).toEqual([
    '苏芷晴不是您的好友，无法邀请加入群聊',
    'Tavlo用户不是您的好友，无法邀请加入群聊',
  ])

  // Whoever is in it already stays, and keeps nobody out, once the friendship has ended.
  await owner.server.delete('/user/friend/relate/delete', { friend_user_id: member.server.id })
  // The member is named again although no longer a friend. Being in the group already, they aren't
  // checked, and only the outsider joins: two and one make three.
  await owner.get('chooseUserIntoGroup', { user_ids: [member.id, outsider.id], group_id })
  expect(await owner.get('groupMembers', { group_id, limit: 9 })).toHaveLength(3)
})

it('names itself and who spoke in a push', async () => {
  const { backend, owner, member, textFrom } = await startGroup()
  await member.server.post('/user/edit/push', { cid: 'phone', system: 'android' })
  // The connection uses the same cid as the phone registered just before, which is how the push
  // finds it.
  const { heard } = backend.connect('/push?cid=phone')
  await owner.get('sendMessage', textFrom('大家好'))
  expect(JSON.parse(heard[0]!)).toMatchObject({ title: '许慧敏、苏芷晴', content: '许慧敏：大家好' })
})

it('is managed by its owner, and goes to the next one when the owner leaves', async () => {
  const { owner, member, group_id, textFrom } = await startGroup()
  const muted = { group_id, isMuteAllMembers: true }
  expect((await member.ask('changeGroup', muted)).errMsg).toBe('只有群主和管理员可以操作')
  await owner.get('changeGroup', muted)
  expect((await member.ask('sendMessage', textFrom('喂？'))).errMsg).toBe('群聊已全员禁言')
  await owner.get('leaveGroup', { group_id })
  // Role 2 is the owner's. The member is the only one left and has moved up to it.
  expect(await member.get('groupMembers', { group_id, limit: 9 })).toMatchObject([{ role: 2 }])
  // Nobody has switched the mute off in between; the new owner may write all the same.
  await member.get('sendMessage', textFrom('现在可以了'))
})

it('shows who was removed nothing of what is said until they come back', async () => {
  // The order of steps matters here: “以前” is sent before the removal, “以后” and the new name and
  // notice after it, and the outsider's account is closed last.
  const { backend, owner, member, outsider, group_id, conversation_id, textFrom } = await startGroup()
  await owner.get('chooseUserIntoGroup', { user_ids: [outsider.id], group_id })
  await outsider.get('sendMessage', textFrom('我要注销了'))
  await owner.get('sendMessage', textFrom('以前'))
  await owner.get('removeFromGroup', { group_id, user_ids: [member.id] })
  await owner.get('sendMessage', textFrom('以后'))
  await owner.get('changeGroup', { group_id, name: '新群名', notice: '门禁密码 8848' })
  closeChatAccount(backend.world, memberCalled(backend.world, 'luoyongjian'))
  // “以后” is missing because it came after the removal, and the outsider's message because that
  // account has been closed.
  expect(await member.get('messages', { conversation_id, limit: 9 })).toMatchObject([{ body: '以前' }])
  const [row] = await member.get('conversations', { conversation_id, limit: 1 })
  // The removed member keeps the group as it was at the removal: the old name, no notice and three
  // people, whatever has changed since.
  const group = { name: '许慧敏、苏芷晴', notice: '', member_count: 3 }
  expect(row).toMatchObject({ leave: true, title: group.name, note: '许慧敏：以前', unread_count: 0, group })

  await owner.get('chooseUserIntoGroup', { user_ids: [member.id], group_id })
  await owner.get('sendMessage', textFrom('欢迎回来'))
  expect(await member.get('conversations', { limit: 1 })).toMatchObject([{ leave: false, title: '新群名' }])
  const read = await member.get('messages', { conversation_id, limit: 9 })
  // Coming back opens what is said from then on. “以后”, sent while the member was away, stays out.
  expect(read.map(({ body }) => body)).toEqual(['以前', '欢迎回来'])
})

it('can be small or large in the seeded world', async () => {
  const me = await joinChat(startBackend(), 'zhoujianing')
  // Conversations without a group add nothing to the list, so only group sizes remain, in the
  // order of the conversations.
  const sizes = (await me.get('conversations', { limit: 100 })).flatMap(({ group }) => group?.member_count ?? [])
  expect(sizes).toEqual([12, 250])
})
