import type { InviteUserRow } from '@/services/people/invitations'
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
  row.user ? referralOf(row, row.user, 'prove') : null

export function toInvited(row: InviteUserRow): Referral {
  const { inviteStatus, invitedAt, tourist_id, user } = row
  const referral = { ...referralOf(row, user, inviteStatus), invitedAt }
  return inviteStatus === 'pending_register'
    ? { ...referral, key: `${inviteStatus}:${toText(tourist_id) || referral.key}`, userId: undefined }
    : referral
}

function referralOf(row: PersonRecord, user: PersonRecord, kind: string): Referral {
  const { company_name, job_name, address } = user.company ?? {}
  const userId = firstPresent(user.id, row.id, row.user_id)
  return {
    key: `${kind}:${userId ?? toText(user.name)}`,
    person: { ...user, user_achievement: row.user_achievement },
    name: firstPresent(user.name) ?? '未命名用户',
    isCertified: Number(firstPresent(row.is_auth, user.is_auth)) === 1,
    userId,
    work: entriesOf([company_name, job_name]).filter(Boolean).join(' '),
    address: toText(address),
    invitedAt: null,
  }
}
