/*
 * Tests the live connection over which phones hear of chat events. Events are numbered for each
 * member, and a phone that connects again names the last number it knows. It then gets what it
 * missed, or is told to restart.
 */
import { expect, it } from 'vitest'
import { singleConversationId } from '@/chat/protocol'
import { startBackend } from '../testing'
import { joinChat, textTo } from './testing'

async function startTalk() {
  const backend = startBackend()
  const [me, friend] = [await joinChat(backend, 'xuhuimin'), await joinChat(backend, 'suzhiqing')]
  const id = singleConversationId(me.id, friend.id)
  const write = (body: string) => me.get('sendMessage', textTo(id, { to_uid: friend.id }, body))
  return { backend, me, friend, write }
}

it('tells every phone of both members, and after a gap what was missed', async () => {
  const { me, friend, write } = await startTalk()
  const phones = [me.listen(), friend.listen(), friend.listen()]
  await write('一')
  const [, , lost] = phones
  // The third phone hangs up after the first message, so its list ends at 1 while the other two
  // reach 3.
  lost!.hangUp()
  await write('二')
  await write('三')
  const numbers = phones.map((phone) =>
    phone.answers().map((answer) => ('number' in answer ? answer.number : answer)),
  )
  expect(numbers).toEqual([
    [{ ready: 0 }, 1, 2, 3],
    [{ ready: 0 }, 1, 2, 3],
    [{ ready: 0 }, 1],
  ])
  // The phone knows event 1, so 2 and 3 are sent again before ready names the number it has
  // reached.
  expect(friend.listen(1).answers()).toMatchObject([{ number: 2 }, { number: 3 }, { ready: 3 }])
})

it('lets a phone begin anew that has missed too much, or knows events of another time', async () => {
  const { backend, friend, write } = await startTalk()
  await write('一')
  // Only one event exists, so a phone that claims to know the seventh can't be continued and
  // restarts at 1.
  expect(friend.listen(7).answers()).toEqual([{ restart: 1 }])
  await backend.guest.post('/local/chat/many', { member: 'suzhiqing', messages: 1200 })
  expect(friend.listen(1).answers()).toEqual([{ restart: 1201 }])
  // With 1201 events, a phone at 1 has missed 1200 and must restart. One at 201 has missed 1000
  // and still gets them all, and the closing ready makes 1001.
  expect(friend.listen(201).answers()).toHaveLength(1001)
})

it('says when the token holds no longer', async () => {
  const { backend, friend, write } = await startTalk()
  const phone = friend.listen()
  await backend.guest.post('/local/chat/expire', { member: 'suzhiqing' })
  await write('听不到')
  // The open phone hears of the expiry instead of the message. A new connection with the old token
  // gets the same answer, and a call fails with a code.
  expect(phone.answers()).toEqual([{ ready: 0 }, { expired: true }])
  expect(friend.listen().answers()).toEqual([{ expired: true }])
  expect(await friend.ask('start', {})).toMatchObject({ errCode: 1002 })
})

it('answers a sign of life', async () => {
  const socket = startBackend().connect('/chat/live')
  socket.say('ping')
  expect(socket.heard).toEqual(['pong'])
})
