// @vitest-environment node
import { expect, it } from 'vitest'
import type { LedgerRecord } from '@/services/rankings/records'
import { startBackend } from '../testing'

/**
 * Rows carry amounts without a sign, and the type gives the direction: 50 of type 1 and 20 of type
 * 2 make 30.
 */
const sumOf = (rows: LedgerRecord[]) =>
  rows.reduce((sum, { type, amount }) => sum + (type === 1 ? 1 : -1) * Number(amount), 0)

it('tells each member where the balance comes from, the newest first', async () => {
  const backend = startBackend()
  for (const { mobile } of backend.world.members.all()) {
    const member = await backend.as(mobile)
    const { balance } = (await member.get('/user/balance/detail')).data
    // Kind 2 asks for points, kind 0 for coins. Both requests start here and are awaited on the
    // next line.
    const [points, coins] = [2, 0].map((kind) => member.get(`/user/balance/record?is_rmb=${kind}&is_limit=0`))
    const [pointRows, coinRows] = [(await points!).data, (await coins!).data]
    // Holds only if every change of a balance also stands in the ledger, starting amounts
    // included.
    expect([sumOf(pointRows), sumOf(coinRows)]).toEqual([balance.total_tavlo, balance.amount])
    expect(balance.amount).toBeGreaterThanOrEqual(0)
    const times = pointRows.map(({ created_at }: LedgerRecord) => created_at)
    // Sorts a copy, since sort and reverse would otherwise change the very list under test.
    expect(times).toEqual([...times].sort().reverse())
  }
})

it('shows others the points of a member, and never the coins', async () => {
  const backend = startBackend()
  const [reader, other] = [await backend.as('zhoujianing'), await backend.as('liangweihao')]
  const read = async (client: typeof reader, query: string) => (await client.get(`/user/balance/record?${query}`)).data
  expect(await read(reader, `is_rmb=2&user_id=${other.id}`)).toEqual(await read(other, 'is_rmb=2'))
  // Asking for another member's coins is not refused: user_id is ignored and the reader gets their
  // own.
  expect(await read(reader, `is_rmb=0&user_id=${other.id}`)).toEqual(await read(reader, 'is_rmb=0'))
})
