import { openContactProfile } from '@/services/contacts/pages'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'
import type { OrganizationMember } from './chart'
import type { OrganizationKind } from './detail'

const presidentPages = {
  branch: '/pagesBranch/index/presidentDetail',
  commerce: '/pagesCommerce/index/presidentDetail',
} as const

/** The page of the president, or the personal page of another member. */
export function openOrganizationMember(
  member: Pick<OrganizationMember, 'isPresident' | 'userId' | 'organizationId'>,
  { kind, organizationId }: { kind: OrganizationKind; organizationId: Id },
): Promise<void> | void {
  if (member.isPresident) {
    return navigation.push(presidentPages[kind], { id: member.organizationId || organizationId })
  }
  if (Number(member.userId) > 0) return openContactProfile({ userId: member.userId })
  feedback.toast('该成员暂未入驻')
}
