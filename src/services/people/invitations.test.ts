/*
 * Runs the invitation functions against a mocked circleUserApi, so the cases decide what the
 * server answers. The conversion of rows is private to its module and is reached through
 * fetchInviteUsers: read wraps one row in a bare list and takes the first result back. An answer
 * prepared with the Once form is used up by the next call.
 */
import { describe, expect, it, vi } from 'vitest'
import type { ApiResult } from '@/services/request/client'
import { circleUserApi, type InvitationRow } from './api'
import { fetchInviteAwardStats, fetchInviteUsers, formatInviteTime, type InviteStatus } from './invitations'

// Vitest lifts this above the imports, so the functions under test get the mocked module as well.
vi.mock('./api')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const { inviteRegistered, inviteStats, inviteWaiting } = vi.mocked(circleUserApi)
const query = { page: 1, limit: 10, keyword: '茶' }

async function read(status: InviteStatus, row: InvitationRow) {
  // Must follow the same choice as fetchInviteUsers, or the prepared answer would wait on an
  // endpoint that isn't called.
  const call = status === 'pending_register' ? inviteWaiting : inviteRegistered
  call.mockResolvedValueOnce(answer([row]))
  const { data } = await fetchInviteUsers(status, query)
  return Array.isArray(data) ? data[0]! : undefined
}

it('asks for those in one state, and keeps what the server tells about the page', async () => {
  inviteRegistered.mockResolvedValue(answer({ data: [{ id: 7 }], total: 31, last_page: 4 }))
  expect((await fetchInviteUsers('pending_profile', query)).data).toMatchObject({
    data: [{ id: 7, inviteStatus: 'pending_profile' }],
    total: 31,
    last_page: 4,
  })
  await fetchInviteUsers('completed', query)
  // Expects exactly these two calls, so nothing may call inviteRegistered before this test.
  expect(inviteRegistered.mock.calls.map(([{ data_status }]) => data_status)).toEqual([2, 1])
  inviteWaiting.mockResolvedValue(answer(null))
  expect((await fetchInviteUsers('pending_register', query)).data).toEqual({ data: [] })
})

// A guest's name takes the last four characters of tourist_id, so abc12345 gives 游客2345, and a
// guest's company is replaced even when the row has one. For the others, user comes before the
// row.
it.each<[InviteStatus, InvitationRow, object]>([
  ['pending_register', { tourist_id: 'abc12345' }, { name: '游客2345', icon: '', company: { company_name: '已扫码待注册' } }],
  ['pending_register', { company: { company_name: '茶行' } }, { name: '游客', company: { company_name: '已扫码待注册' } }],
  ['pending_profile', { tourist_id: 'abc12345' }, { name: '', company: null }],
  ['completed', { name: '外', icon: 'a', company: { address: '外' } }, { name: '外', icon: 'a', company: { address: '外' } }],
  ['completed', { name: '外', user: { name: '内', company: { address: '内' } } }, { name: '内', company: { address: '内' } }],
])('tells who somebody in the state %s is: %j', async (status, row, user) => {
  expect((await read(status, row))?.user).toMatchObject(user)
})

// A blank invite_at is passed over for scan_at, which comes before created_at. Text without a zone
// is read as UTC+8.
it.each<[InvitationRow, number | null]>([
  [{ invite_at: '', scan_at: '2026-03-02 09:05:00', created_at: '2020-01-01' }, Date.parse('2026-03-02T09:05:00+08:00')],
  [{ register_at: '1772413500000' }, 1772413500000],
  [{ invite_time: '2026-03-02T01:05:00Z' }, Date.parse('2026-03-02T01:05:00Z')],
  [{ created_at: '昨天' }, null],
  [{}, null],
])('reads the time of the invitation from %j', async (row, time) => {
  expect((await read('completed', row))?.invitedAt).toBe(time)
})

describe('the time of an invitation', () => {
  const now = Date.parse('2026-03-08T08:00:00+08:00')
  // 09:05 lies after now and still reads 今天, since only the dates are compared. 8 March 2025
  // shares today's month and day but needs its year.
  it.each([
    ['2026-03-08T09:05:00+08:00', '今天09:05'],
    ['2026-03-07T14:30:00+08:00', '3月7日14:30'],
    ['2024-12-31T08:00:00+08:00', '2024年12月31日08:00'],
    ['2025-03-08T08:00:00+08:00', '2025年3月8日08:00'],
  ])('%s reads %s', (time, text) => {
    expect(formatInviteTime(Date.parse(time), now)).toBe(text)
  })
})

// A tavlo_val of 0 is an answer and holds against the total of 9, while the absent tavlo_money
// gives way to 5.
it.each([
  [{ invite_count: '3', tavlo_val: 0, total_tavlo_value: 9, total_tavlo_coin: 5 }, { count: 3, tavloValue: 0, tavloCoin: 5 }],
  [null, { count: 0, tavloValue: 0, tavloCoin: 0 }],
])('reads the rewards from %j', async (data, stats) => {
  inviteStats.mockResolvedValueOnce(answer(data))
  expect(await fetchInviteAwardStats()).toEqual(stats)
})
