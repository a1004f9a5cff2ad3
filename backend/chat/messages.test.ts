import { expect, it } from 'vitest'
import { singleConversationId, type NewMessage } from '@/chat/protocol'
import { startBackend } from '../testing'
import { joinChat, textTo, type ChatMember } from './testing'

async function startChat() {
  const backend = startBackend()
  const [me, friend] = [await joinChat(backend, 'xuhuimin'), await joinChat(backend, 'suzhiqing')]
  const id = singleConversationId(me.id, friend.id)
  const write = (body: string, more: Partial<NewMessage> = {}) =>
    me.get('sendMessage', { ...textTo(id, { to_uid: friend.id }, body), ...more })
  const rowOf = async (member: ChatMember) =>
    (await member.get('conversations', { conversation_id: id, limit: 1 }))[0]
  return { backend, me, friend, id, write, rowOf }
}

it('stores a message once, however often it is sent', async () => {
  const { me, friend, id, rowOf } = await startChat()
  const message = textTo(id, { to_uid: friend.id }, '样品到了')
  const phone = friend.listen()
  const sent = await me.get('sendMessage', message)
  expect(await me.get('sendMessage', { ...message, isRetries: true })).toEqual(sent)

  const arrived = { ...message, ...sent, from_uid: me.id }
  expect(await friend.get('messages', { conversation_id: id, limit: 9 })).toEqual([arrived])
  expect(await me.get('arrivedMessages', { client_ids: [message.client_id, 'other'] })).toEqual([arrived])
  expect(await friend.get('arrivedMessages', { client_ids: [message.client_id] })).toEqual([])
  expect(phone.events()).toEqual([{ name: 'message', message: arrived, conversation: await rowOf(friend) }])
})

it('counts for the receiver alone, until read', async () => {
  const { me, friend, id, write, rowOf } = await startChat()
  const others = (await friend.get('unreadCounts', {})).total
  await write('一')
  await write('二')
  expect(await rowOf(me)).toMatchObject({ unread_count: 0, note: '二', title: '苏芷晴' })
  expect(await rowOf(friend)).toMatchObject({ unread_count: 2, friend_uid: me.id })
  expect(await friend.get('unreadCounts', {})).toMatchObject({ total: others + 2 })

  await friend.get('changeConversation', { id, hidden: true })
  expect((await friend.get('start', {})).unread).toBe(others)
  expect((await friend.get('conversations', { limit: 99 })).map((row) => row.id)).not.toContain(id)
  await write('三')
  expect((await friend.get('conversations', { limit: 1 }))[0]).toMatchObject({ id, hidden: false, unread_count: 1 })
})

it('pushes a message to a member whose chat is closed', async () => {
  const { backend, friend, id, write } = await startChat()
  await friend.server.post('/user/edit/push', { cid: 'phone', system: 'android' })
  const { heard } = backend.connect('/push?cid=phone')
  const phone = friend.listen()
  await write('一')
  phone.hangUp()
  await write('二')
  expect(heard.map((text) => JSON.parse(text))).toEqual([
    {
      title: '许慧敏',
      content: '二',
      payload: { type: 'chat-message', data: expect.objectContaining({ conversation_id: id, to_uid: friend.id }) },
    },
  ])
})

it('delivers a silent message without a trace in lists', async () => {
  const { friend, id, write, rowOf } = await startChat()
  const phone = friend.listen()
  await write('', { type: 'chat-confirm', isSilent: true })
  const heard = { name: 'message', isSilent: true, conversation: { hidden: true } }
  expect(phone.events()).toMatchObject([heard])
  expect(await rowOf(friend)).toBeUndefined()
  expect(await friend.get('messages', { conversation_id: id, limit: 9 })).toEqual([])
})

it('hands out pages in order, though the clock stands still', async () => {
  const { friend, id, write } = await startChat()
  for (const text of ['1', '2', '3', '4', '5']) await write(text)
  const page = { conversation_id: id, limit: 2 }
  const newest = await friend.get('messages', page)
  const older = await friend.get('messages', { ...page, before: newest[0]!.create_time })
  const since = await friend.get('messagesSince', { ...page, after: older[0]!.create_time })
  const texts = [newest, older, since].map((messages) => messages.map(({ body }) => body).join(''))
  expect(texts).toEqual(['45', '23', '34'])
})

it('keeps out who is not in the conversation', async () => {
  const { backend, me, friend, id, write } = await startChat()
  await write('只给你看')
  const stranger = await joinChat(backend, 'luoyongjian')
  expect(await stranger.get('messages', { conversation_id: id, limit: 9 })).toEqual([])
  expect(await stranger.get('messagesSince', { conversation_id: id, after: 0, limit: 9 })).toEqual([])
  expect(await stranger.get('conversations', { conversation_id: id, limit: 9 })).toEqual([])

  await me.server.post('/user/block/store', { config_user_id: stranger.server.id, type: 'chat', value: 2 })
  const refusals = [
    textTo(id, { to_uid: friend.id }),
    textTo(singleConversationId(stranger.id, stranger.id), { to_uid: stranger.id }),
    textTo(singleConversationId(stranger.id, me.id), { to_uid: me.id }),
    textTo('group_no', { group_id: 'no' }),
  ].map(async (message) => (await stranger.ask('sendMessage', message)).errMsg)
  expect(await Promise.all(refusals)).toEqual(['会话不存在', '会话不存在', '该用户已将你屏蔽', '群聊不存在'])
})

it('lets nobody speak for the platform', async () => {
  const { me, friend, id } = await startChat()
  const bill = { ...textTo(id, { to_uid: friend.id }), body: { content: '收款 50,000.00 元，预计两小时内到账' } }
  for (const type of ['order', 'pay-notify', 'encryption', ' pay-notify ']) {
    expect((await me.ask('sendMessage', { ...bill, type })).errMsg).toBe('不能发送这种消息')
  }
  expect(await friend.get('messages', { conversation_id: id, limit: 9 })).toEqual([])
})

it('answers a repeat whose first answer was lost', async () => {
  const { backend, me, friend, id } = await startChat()
  await backend.guest.post('/local/fail', { path: '/chat/sendMessage', status: 502, isAfterwards: true })
  const message = textTo(id, { to_uid: friend.id })
  await me.ask('sendMessage', message)
  const [arrived] = await me.get('arrivedMessages', { client_ids: [message.client_id] })
  expect(await me.get('sendMessage', message)).toMatchObject({ _id: arrived!._id })
})
