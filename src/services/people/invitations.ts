/*
 * Fetches the people a member has invited, by how far they have come, and gives their rows one
 * shape, along with the reward figures and a text for the time of an invitation. fetchInviteUsers
 * picks the endpoint by status and keeps the server's page data around the converted rows. The
 * status asked for also decides how a row is read, and is written onto it. invitedAt comes out in
 * milliseconds or as null, and formatInviteTime accepts both.
 */
import { formatServerDate, formatServerTime, parseDate } from '@/services/values/dates'
import { entriesOf, firstPresent, toNumber, toText } from '@/services/values/fields'
import { circleUserApi, type InvitationRow } from './api'
import type { CompanyRecord } from './records'

/** How far people have come who opened a member's invitation. */
export const inviteStatuses = [
  { value: 'completed', label: '完成邀请' },
  { value: 'pending_register', label: '待注册' },
  { value: 'pending_profile', label: '待完善资料' },
] as const

export type InviteStatus = (typeof inviteStatuses)[number]['value']

export type InviteUserRow = Omit<InvitationRow, 'user'> & {
  inviteStatus: InviteStatus
  /** In milliseconds; null when the server doesn't tell. */
  invitedAt: number | null
  user: NonNullable<InvitationRow['user']> & { name: string; company: CompanyRecord | null }
}

export interface InviteAwardStats {
  count: number
  tavloValue: number
  tavloCoin: number
}

export interface InviteQuery {
  page: number
  limit: number
  keyword: string
}

/** The people in one state, in the shape in which the server sends them: as a page or as a bare list. */
export async function fetchInviteUsers(status: InviteStatus, query: InviteQuery) {
  const result = await (status === 'pending_register'
    ? circleUserApi.inviteWaiting(query)
    : circleUserApi.inviteRegistered({ ...query, data_status: status === 'completed' ? 1 : 2 }))
  const { data } = result
  const toRows = (rows: InvitationRow[] | null | undefined) => entriesOf(rows).map((row) => toInviteUser(row, status))
  // A page keeps its other fields, such as total. Null data spreads to nothing and leaves { data:
  // [] }.
  return { ...result, data: Array.isArray(data) ? toRows(data) : { ...data, data: toRows(data?.data) } }
}

function toInviteUser(row: InvitationRow, inviteStatus: InviteStatus): InviteUserRow {
  const { user } = row
  const isGuest = inviteStatus === 'pending_register'
  // An id of fewer than four characters is used whole, and a missing one leaves 游客 alone.
  const guestName = isGuest ? `游客${toText(row.tourist_id).slice(-4)}` : ''
  // The row is spread first so that the fields below replace its own. Name and icon are looked for
  // in user before the row.
  return {
    ...row,
    inviteStatus,
    invitedAt: invitationTimeOf(row),
    user: {
      ...user,
      name: firstPresent(user?.name, row.name) ?? guestName,
      icon: firstPresent(user?.icon, row.icon) ?? '',
      company: isGuest ? { company_name: '已扫码待注册' } : (user?.company ?? row.company ?? null),
    },
  }
}

/**
 * Takes the first date present, from invite_at down to register_at. An unreadable one gives null
 * without a try at the next, so NaN never gets out.
 */
function invitationTimeOf(row: InvitationRow): number | null {
  const { invite_at, invite_time, scan_at, scan_time, created_at, register_at } = row
  const value = firstPresent(invite_at, invite_time, scan_at, scan_time, created_at, register_at)
  const time = value === undefined ? NaN : parseDate(value).getTime()
  return Number.isNaN(time) ? null : time
}

/** What the member's invitations have brought. */
export async function fetchInviteAwardStats(): Promise<InviteAwardStats> {
  const { data } = await circleUserApi.inviteStats()
  // ?? keeps a 0 in the first field and moves on to the total only for null or undefined.
  return {
    count: toNumber(data?.invite_count),
    tavloValue: toNumber(data?.tavlo_val ?? data?.total_tavlo_value),
    tavloCoin: toNumber(data?.tavlo_money ?? data?.total_tavlo_coin),
  }
}

/** "今天09:05", "3月7日14:30", and with the year in front when it is another than this one. */
export function formatInviteTime(time: number | null, now?: number): string {
  if (time === null) return ''
  const [date = '', clock = ''] = formatServerTime(new Date(time)).split(' ')
  // Without now, undefined is passed on and formatServerDate settles the day.
  const today = formatServerDate(now === undefined ? now : new Date(now))
  if (date === today) return `今天${clock.slice(0, 5)}`
  // Number drops leading zeros, so 2026-03-07 gives 3月7日, while the clock is cut as text and keeps
  // 09:05.
  const [year, month, day] = date.split('-').map(Number)
  const isThisYear = date.slice(0, 4) === today.slice(0, 4)
  return `${isThisYear ? '' : `${year}年`}${month}月${day}日${clock.slice(0, 5)}`
}
