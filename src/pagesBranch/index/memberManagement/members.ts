import { avatarUrlOf } from '@/services/media/records'
import type { BranchMemberRecord } from '@/services/organizations/members'
import { givenNameOf } from '@/services/people/names'
import type { AvatarUser } from '@/services/people/records'
import type { Id } from '@/services/values/fields'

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
    name: givenNameOf(user) || '--',
    avatar: avatarUrlOf(user),
    avatarUser: user,
    job: record.job ?? '',
    company: (record.company ?? user.company)?.company_name ?? '',
  }
}
