import type { World } from '../../world'
import type { OfficialAccount } from '../../world/account'
import { chatIdOf } from '../../world/chat/people'
import { savedContactOf } from '../../world/contact'
import {
  areFellows,
  areSchoolmates,
  isCertified,
  visibleMobile,
  type Company,
  type Identity,
  type Member,
} from '../../world/member'
import { shownBranchOf } from '../../world/organization'
import { distanceTo, type Point } from '../../world/place'

export const badgesOf = (member: Member) => ({
  is_auth: isCertified(member) ? 1 : 0,
  user_achievement: member.medal ? { achievement: member.medal } : null,
})

export const companyRecord = (company: Company) => ({
  ...company,
  new_job_name: company.job_id === 0 ? company.job_name : '',
  full_address: fullAddressOf(company),
})

/** A municipality is its own province and stands in the address once. */
const fullAddressOf = ({ province, city, area, address }: Company) =>
  [...new Set([province, city, area]), address].join('')

/** A member as the short `user` record beside whatever the member did. */
export const userRecord = (member: Member) => ({
  id: member.id,
  name: member.name,
  nickname: member.name,
  icon: member.icon,
  province: member.province,
  city: member.city,
  area: member.area,
  job_name: member.company.job_name,
  company_name: member.company.company_name,
  ...badgesOf(member),
})

/** Somebody whom a member has brought to the app. */
export const referralRecord = (member: Member) => ({
  id: member.id,
  user_id: member.id,
  user: { ...userRecord(member), company: companyRecord(member.company) },
  ...badgesOf(member),
})

/** Who a member is, and the branch whose name they show. */
export function identitiesOf(world: World, member: Member): Identity[] {
  const identity_name = shownBranchOf(world, member)
  const look = { bg_color: '#E8F0FF', front_color: '#1953A4', icon: '', url: '' }
  return identity_name ? [{ identity_name, ...look }, ...member.identifies] : member.identifies
}

/** Industries or hobbies as rows that hold the tag. */
export const tagRecords = (world: World, ids: number[]) =>
  ids.flatMap((tag_id) => {
    const tag = world.tags.get(tag_id)
    return tag ? [{ id: tag.id, tag_id, tag: { id: tag.id, tag_name: tag.tag_name } }] : []
  })

export const accountRecord = (account: OfficialAccount) => ({
  ...account,
  nickname: account.name,
  operation_user_id: account.id,
  is_auth: 1,
})

/** How the chat knows a member who has an account there. */
export const chatIdentityOf = (world: World, { id }: Member) => ({
  accid: chatIdOf(world, id),
  user_id: id,
})

/** What connects a member with the viewer. */
export function tiesOf(world: World, viewer: Member | undefined, member: Member) {
  const isSaved = savedContactOf(world, viewer, member) !== undefined
  const isFellow = areFellows(viewer, member)
  const isSchoolmate = areSchoolmates(viewer, member)
  return {
    is_copied: isSaved ? 1 : 0,
    is_my_collect: isSaved ? 1 : 0,
    is_fellow: isFellow ? 1 : 0,
    is_school: isSchoolmate ? 1 : 0,
    relate_name: [isFellow && '老乡', isSchoolmate && '校友'].filter(Boolean).join(','),
  }
}

/** A member as a row of the nearby lists and maps. */
export function nearbyRecord(
  world: World,
  viewer: Member | undefined,
  member: Member,
  origin?: Point,
) {
  const company = companyRecord(member.company)
  return {
    id: member.id,
    user_id: member.id,
    user_type: 1,
    name: member.name,
    icon: member.icon,
    job_name: company.job_name,
    company_name: company.company_name,
    province: company.province,
    city: company.city,
    area: company.area,
    address: company.address,
    full_address: company.full_address,
    latitude: company.latitude,
    longitude: company.longitude,
    distance: distanceTo(origin, company),
    contact_number: visibleMobile(member, viewer),
    environment_imgs: company.environment_imgs,
    product_imgs: company.product_imgs,
    identifies: identitiesOf(world, member),
    user: userRecord(member),
    company,
    ...badgesOf(member),
    ...tiesOf(world, viewer, member),
  }
}
