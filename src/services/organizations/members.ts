import type { PersonRecord } from '@/services/people/records'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** Records of who belongs to a branch, or would like to. */

export type JoinRequestRecord = Fields<{
  id: Id
  /** A chamber's too. */
  branch_id: Id
  /** 0 waits, 1 is accepted, 2 is refused. */
  status: Numeric
  /** Why the member wants to join. */
  desc: string
  /** Why it was refused. */
  audit_desc: string
  user: PersonRecord
  company: PersonRecord['company']
}>

export type BranchMemberRecord = Fields<{
  id: Id
  user_id: Id
  /** Empty for a member without an office. */
  job: string
  user: PersonRecord
  company: PersonRecord['company']
}>

export type BranchTagRecord = Fields<{
  id: Id
  title: string
  /** 1 for the one that is shown. */
  is_show: Numeric
}>
