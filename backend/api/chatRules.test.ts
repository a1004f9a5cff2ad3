/*
 * Drives the chat allowance and block routes through clients signed in as seeded members. Each
 * test starts a backend, changes something by the same calls a phone would make, and reads the
 * result back with `allowance`. That helper looks from one client towards another, so asking it
 * both ways round shows how each side of a pair sees the same state.
 */
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

type Client = Awaited<ReturnType<ReturnType<typeof startBackend>['as']>>

const allowance = async (from: Client, to: Client, scene = '') =>
  (await from.get(`/im/chat/num?recev_user_id=${to.id}&scene=${scene}`)).data

it.each([
  ['zoukaiwen', { canSendNum: 2, chatStatus: '' }],
  ['fupeiqi', { canSendNum: 0, chatStatus: 'pending_my_confirm' }],
  ['longqihang', { canSendNum: 0, chatStatus: 'waiting_confirmation' }],
  ['shengxiaotang', { canSendNum: 0, chatStatus: 'need_confirm' }],
  ['wanli', { canSendNum: -1, chatStatus: 'true' }],
  ['zhuxiaoman', { canSendNum: 0, chatStatus: 'blocked' }],
  ['liangweihao', { canSendNum: -1, chatStatus: 'true' }],
])('seeds a chat for each state: with %s', async (handle, expected) => {
  const backend = startBackend()
  expect(await allowance(await backend.as('zhoujianing'), await backend.as(handle))).toEqual(expected)
})

it('lets strangers greet three times, and talk once both have confirmed', async () => {
  const backend = startBackend()
  const [me, other] = [await backend.as('zhuxiaoman'), await backend.as('wanli')]
  const greet = async () => (await me.post('/im/record/chat/num', { recev_user_id: other.id })).data.canSendNum
  // The calls inside the array are awaited one after another, so the answers count down in order;
  // each one is the allowance left after its own greeting.
  expect([await greet(), await greet(), await greet()]).toEqual([2, 1, 0])
  // Greetings are counted by scene: the three used up above carried none, so `goods_consult` still
  // has all three.
  expect(await allowance(me, other, 'goods_consult')).toEqual({ canSendNum: 3, chatStatus: '' })

  await me.post('/user/block/chat/confirm', { config_user_id: other.id })
  // A single confirmation reads differently from each side: whoever gave it waits, and the other
  // is asked for theirs.
  expect(await allowance(me, other)).toMatchObject({ chatStatus: 'waiting_confirmation' })
  expect(await allowance(other, me)).toMatchObject({ chatStatus: 'need_confirm' })
  await other.post('/user/block/chat/confirm', { config_user_id: me.id })
  const talk = { canSendNum: -1, chatStatus: 'true' }
  expect([await allowance(me, other), await allowance(other, me)]).toEqual([talk, talk])
})

it('lists whom a member keeps out, until let in again', async () => {
  const backend = startBackend()
  const [me, other] = [await backend.as('zhoujianing'), await backend.as('liangweihao')]
  const block = { config_user_id: other.id, type: 'chat' }
  await me.post('/user/block/store', { ...block, value: 2 })
  expect(await allowance(other, me)).toMatchObject({ chatStatus: 'blocked' })
  const [row] = (await me.get('/user/block/list?keyword=梁')).data.data
  expect(row).toMatchObject({ type: 'chat', config_user: { id: other.id }, company: { job_name: '总经理' } })

  // The row belongs to the member who set the block, so the one kept out cannot lift it.
  expect((await other.delete(`/user/block/${row.id}`)).code).toBe(400)
  await me.delete(`/user/block/${row.id}`)
  // 1 stands for not blocked, 2 for blocked.
  expect((await me.get(`/user/block/show?config_user_id=${other.id}&type=chat`)).data.value).toBe(1)
  expect(await allowance(other, me)).toMatchObject({ canSendNum: -1 })
})
