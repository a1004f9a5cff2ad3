// @vitest-environment node
import { expect, it } from 'vitest'
import { startBackend } from '../testing'

it('takes no money for a level below the one that was bought meanwhile, say on another phone', async () => {
  const backend = startBackend()
  const member = await backend.as('wanli')
  const order = async (level_combo_id: number) =>
    (await member.post('/user/level/update', { level_combo_id })).data.order_id as number
  const [silver, gold, diamond] = [await order(21), await order(31), await order(41)]
  const pay = (order_id: number) => backend.guest.post('/local/payment', { order_id, outcome: 'paid' })
  await pay(gold)
  expect((await member.post('/pay/online', { order_id: diamond })).code).toBe(200)
  const refusal = { code: 400, message: '您已是更高等级的会员，无需支付' }
  expect(await member.post('/pay/online', { order_id: silver })).toMatchObject(refusal)
  const voucher = { order_id: silver, pay_account: '6200', offline_pay_img: 'a.png' }
  expect(await member.post('/pay/offline', voucher)).toMatchObject(refusal)
})
