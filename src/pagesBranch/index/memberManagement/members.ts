import { avatarUrlOf } from '@/services/media/records'
import type { BranchMemberRecord } from '@/services/organizations/members'
import type { AvatarUser } from '@/services/people/records'
import { firstPresent, type Id } from '@/services/values/fields'

export interface BranchMemberRow {
  id: Id
  name: string
  avatar: string
  avatarUser: AvatarUser
  /** An office in the branch. */
  job: string
  company: string
}

export function toBranchMemberRow(record: BranchMemberRecord): BranchMemberRow {
  const user = record.user ?? {}
  return {
    id: record.id ?? '',
    name: firstPresent(user.name) ?? '--',
    avatar: avatarUrlOf(user),
    avatarUser: user,
    job: record.job ?? '',
    company: (record.company ?? user.company)?.company_name ?? '',
  }
}
