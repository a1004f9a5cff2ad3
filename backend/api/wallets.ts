/*
 * Shows members their balance and the ledger behind it, and explains how points and coins are
 * earned. The currency is settled before the owner, because it decides whether user_id counts at
 * all. ledgerOf then supplies the entries, which become rows with an unsigned amount and a
 * direction.
 */
import type { LedgerRecord } from '@/services/rankings/records'
import { coinChannels, pointChannels } from '../texts/earning'
import { htmlOf } from '../texts/html'
import { ledgerOf, pointsPerYuan } from '../world/earning'
import { answer, memberOf, reachableMember, type Backend } from './context'

export function walletsApi(front: Backend): void {
  front.get('/user/balance/detail', (c) =>
    answer(c, { balance: memberOf(c).balance, rule: [{ value: pointsPerYuan }] }),
  )

  /** Points are for all members to see, as in the rankings; coins only for their owner. */
  front.get('/user/balance/record', (c) => {
    const reader = memberOf(c)
    const { is_rmb, user_id } = c.req.query()
    // Only "2" means points; any other value, or none, falls back to coins.
    const currency = is_rmb === '2' ? 'tavlo' : 'coins'
    const owner = user_id && currency === 'tavlo' ? reachableMember(c, user_id) : reader
    // The computed key takes the amount from the field named after the currency. An entry of -30
    // becomes type 2 with amount 30.
    const rows = ledgerOf(c.var.world, owner, currency).map(
      ({ id, reason, created_at, [currency]: amount }): LedgerRecord => ({
        id,
        name: reason,
        type: amount > 0 ? 1 : 2,
        amount: Math.abs(amount),
        status: 1,
        created_at,
      }),
    )
    return answer(c, rows)
  })

  front.get('/config/tavlo/channel', (c) =>
    answer(c, htmlOf(c.req.query('type') === 'money' ? coinChannels : pointChannels)),
  )
}
