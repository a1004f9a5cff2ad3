import { firstImage } from '@/services/media/records'
import type { JoinRequestRecord } from '@/services/organizations/members'
import { givenNameOf } from '@/services/people/names'
import type { AvatarUser, CompanyRecord, RegionRecord } from '@/services/people/records'
import { toNumber, toText, type Id } from '@/services/values/fields'

/** Somebody who wants to join the branch. */
export interface JoinRequestRow {
  id: Id
  /** 0 waits, 1 is accepted, any other is refused. */
  status: number
  /** Why they want to join. */
  desc: string
  name: string
  avatar: string
  avatarUser: AvatarUser
  job: string
  company: string
  address: string
}

export function toJoinRequestRow({ id, status, desc, user, company: own }: JoinRequestRecord): JoinRequestRow {
  const company: CompanyRecord & RegionRecord = user?.company ?? own ?? {}
  return {
    id: toText(id),
    status: toNumber(status),
    desc: toText(desc),
    name: givenNameOf(user) || '--',
    avatar: firstImage(user?.icon),
    avatarUser: { user_achievement: user?.user_achievement, is_auth: toNumber(user?.is_auth) },
    job: toText(company.job_name),
    company: toText(company.company_name),
    address: [company.city, company.area, company.address].filter(Boolean).join('·'),
  }
}
