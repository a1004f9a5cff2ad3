import { Refusal } from '../refusal'
import { combos, levels } from '../world/membership'
import { placeOrder } from '../world/order'
import { answer, memberOf, type Backend } from './context'
import { bodyOf } from './fields'

/** Levels of membership, which last for years and can only rise. */
export function membershipsApi(front: Backend): void {
  front.get('/user/level/list', (c) =>
    answer(
      c,
      levels.map(({ equity, ...level }) => ({
        ...level,
        equity: equity.map(([title, text]) => `<p><strong>${title}</strong>：${text}</p>`).join(''),
      })),
    ),
  )

  front.get('/user/level/combo/list', (c) =>
    answer(
      c,
      combos.filter(({ level_id }) => level_id === Number(c.req.query('level_id'))),
    ),
  )

  front.post('/user/level/update', async (c) => {
    const member = memberOf(c)
    const { level_combo_id } = await bodyOf(c)
    const combo = combos.find(({ id }) => id === Number(level_combo_id))
    if (!combo) throw new Refusal('套餐不存在或已下架')
    if (combo.level_id < member.level) throw new Refusal('不支持降级操作')
    const { id, created_at, pay_price } = placeOrder(c.var.world, member, {
      kind: 'combo',
      title: combo.level_combo_name,
      pay_price: combo.price,
      objection: () => (combo.level_id < member.level ? '您已是更高等级的会员，无需支付' : undefined),
      whenPaid: () => (member.level = Math.max(member.level, combo.level_id)),
      whenClosed: () => {},
    })
    return answer(c, { order_id: id, created_at, pay_price })
  })
}
