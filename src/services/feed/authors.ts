import { presetImageUrl } from '@/services/media/imageUrls'
import { firstImage } from '@/services/media/records'
import { nameOf, unnamed } from '@/services/people/names'
import { officialName } from '@/services/people/officialName'
import type { AvatarUser } from '@/services/people/records'
import { firstPresent, type Id } from '@/services/values/fields'
import { cityAreaText } from '@/services/values/places'
import type { ContentRecord, OrganizationInfo } from './records'

/** Who stands above a card of the feed: a member, or the organisation that the member posts for. */

export interface FeedAuthor {
  /** In whose name the content stands. */
  headerType: 'branch' | 'commerce' | 'user'
  organizationId: Id | null
  userId?: Id
  /** 2 for an account of the platform, whose number can be a member's too. */
  userType: 1 | 2
  /** What such an account calls itself. */
  officialName?: string
  author: string
  userName: string
  avatar: string
  avatarUser: AvatarUser
  job: string
  role: string
  company: string
  companyAddress: string
  hometown: string
  organizationJob: string
  organizationAddress: string
}

/** Some records of an account of the platform tell so only by its relation to the reader. */
export const isOfficial = ({ user, operate_user, is_friends }: ContentRecord): boolean =>
  Number(is_friends) === 3 || (!user && Boolean(operate_user))

export function authorOf(record: ContentRecord, type: string): FeedAuthor {
  const { organization, ...header } = headerOf(record, type)
  const person = record.user ?? record.operate_user ?? {}
  const company = record.company ?? person.company ?? {}
  const userName = nameOf(person)
  const job = firstPresent(company.job_name, person.job_name)
  const member = {
    ...header,
    userId: firstPresent(record.user_id, person.id),
    userType: isOfficial(record) ? (2 as const) : (1 as const),
    userName,
    job: job ?? '',
    company: firstPresent(company.company_name, person.company_name) ?? '',
    companyAddress: company.address ?? '',
  }
  if (organization) return { ...member, ...organizationAuthor(organization, userName) }
  return {
    ...member,
    author: userName,
    avatar: presetImageUrl(firstImage(person.icon, person.avatar), 'avatar90'),
    avatarUser: {
      user_achievement: record.user_achievement || person.user_achievement || {},
      is_auth: firstPresent(record.is_auth, person.is_auth) ?? 0,
    },
    role: job ?? firstPresent(company.company_name, record.auth_info) ?? unnamed,
    officialName: isOfficial(record) ? officialName(record.operate_user ?? {}) : '',
    hometown: cityAreaText(person),
    organizationJob: '',
    organizationAddress: '',
  }
}

function organizationAuthor(organization: OrganizationInfo, userName: string) {
  const { title, background_icon, president, address, full_address } = organization
  const job = (Array.isArray(president) && president[0]?.job) || ''
  return {
    author: firstPresent(title) ?? userName,
    avatar: presetImageUrl(firstImage(background_icon), 'avatar90'),
    avatarUser: {},
    role: [userName, job].filter(Boolean).join('·'),
    hometown: cityAreaText(organization),
    organizationJob: job,
    organizationAddress: firstPresent(address, full_address) ?? '',
  }
}

interface Header extends Pick<FeedAuthor, 'headerType' | 'organizationId'> {
  organization?: OrganizationInfo
}

function headerOf(record: ContentRecord, type: string): Header {
  const own: Header = { headerType: 'user', organizationId: null }
  if (type !== 'dynamic' || !record.user) return own
  return (
    organizationHeader('branch', record.branch_info, record.branch_id) ??
    organizationHeader('commerce', record.commerce_club_info, record.commerce_club_id) ??
    own
  )
}

/** An id of 0 or null tells that the post isn't the organisation's; some records lack the id. */
function organizationHeader(
  headerType: FeedAuthor['headerType'],
  organization: OrganizationInfo | null | undefined,
  id: Id | null | undefined,
): Header | undefined {
  if (!organization || Number(id) === 0) return undefined
  return { headerType, organization, organizationId: firstPresent(organization.id, id) ?? null }
}
