import type { InviteUserRow } from '@/services/people/invitations'
import { nameOf } from '@/services/people/names'
import type { PersonRecord } from '@/services/people/records'
import type { ReferralRecord } from '@/services/profile/proveApi'
import { entriesOf, firstPresent, toText, type Id } from '@/services/values/fields'

/** Somebody whom the member has brought, as a row of a list. */
export interface Referral {
  key: string
  person: PersonRecord
  name: string
  isCertified: boolean
  /** Whose page a tap opens; guests have none. */
  userId?: Id
  /** Company and job. */
  work: string
  address: string
  /** In milliseconds; null when nobody knows. */
  invitedAt: number | null
}

/** Rows that don't say who it is are left out. */
export const toVouchedFor = (row: ReferralRecord): Referral | null =>
  row.user ? referralOf(row, row.user, firstPresent(row.user_id, row.user.id)) : null

export function toInvited(row: InviteUserRow): Referral {
  const { inviteStatus, invitedAt, tourist_id, user } = row
  const isGuest = inviteStatus === 'pending_register'
  const userId = isGuest ? undefined : firstPresent(user.id, row.id, row.user_id)
  return {
    ...referralOf(row, user, userId),
    // Without an id, the time tells people apart who have no name either.
    key: `${inviteStatus}:${firstPresent(tourist_id, userId, row.id) ?? `${user.name}:${invitedAt}`}`,
    invitedAt,
  }
}

function referralOf(row: PersonRecord, user: PersonRecord, userId?: Id): Referral {
  const { company_name, job_name, address } = user.company ?? {}
  return {
    key: toText(userId ?? user.name),
    person: { ...user, user_achievement: row.user_achievement },
    name: nameOf(user),
    isCertified: Number(firstPresent(row.is_auth, user.is_auth)) === 1,
    userId,
    work: entriesOf([company_name, job_name]).filter(Boolean).join(' '),
    address: toText(address),
    invitedAt: null,
  }
}
