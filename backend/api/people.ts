import type { World } from '../world'
import { isKeptAway } from '../world/block'
import { savedContactOf } from '../world/contact'
import { areFellows, areSchoolmates, isCertified, isProfileComplete, type Member } from '../world/member'
import { membershipIn } from '../world/organization'
import { nearestFirst, pointOf } from '../world/place'
import { isFoundBy, memberTerms, suggestionsFor } from '../world/search'
import { answer, viewerOf, type Backend, type Call } from './context'
import { originOf, pageOf } from './fields'
import { nearbyRecord } from './records/member'

/** Members around a point, in lists and on maps; guests may look as well. */
export function peopleApi(front: Backend): void {
  front.get('/user/map/list', (c) => {
    const viewer = viewerOf(c)
    const origin = originOf(c)
    const members = nearestFirst(wantedMembers(c, viewer), origin, ({ company }) => company)
    const show = (member: Member) => nearbyRecord(c.var.world, viewer, member, origin)
    return answer(c, pageOf(c, members, show))
  })

  front.get('/user/map/marker', (c) => {
    const viewer = viewerOf(c)
    const mapped = wantedMembers(c, viewer).filter(({ company }) => pointOf(company))
    return answer(
      c,
      mapped.map((member) => nearbyRecord(c.var.world, viewer, member)),
    )
  })

  front.get('/user/key/search', (c) => {
    const { keyword = '', keyword_type } = c.req.query()
    const terms = listedMembers(c.var.world, viewerOf(c)).map((member) => memberTerms(c.var.world, member))
    return answer(c, keyword ? suggestionsFor(terms, keyword, keyword_type) : [])
  })
}

/** Whom the viewer can find. The others have too little to show yet, or keep the viewer away. */
export const listedMembers = (world: World, viewer: Member | undefined): Member[] =>
  world.members.where((member) => isProfileComplete(member) && !isKeptAway(world, member, viewer))

const wantedMembers = (c: Call, viewer: Member | undefined) =>
  listedMembers(c.var.world, viewer).filter((member) => isWanted(c.var.world, viewer, member, c.req.query()))

/** Whether a member passes the filters of a people list. */
export function isWanted(
  world: World,
  viewer: Member | undefined,
  member: Member,
  query: Record<string, string>,
): boolean {
  const { company } = member
  const has = (keyword: string | undefined, kind?: string) =>
    !keyword || isFoundBy(memberTerms(world, member), keyword, kind)
  const wantsFellows = query.is_fellow === '1' || query.relate_type === 'fellow'
  const wantsSchoolmates = query.is_school === '1' || query.relate_type === 'school'
  return (
    has(query.keyword, query.keyword_type) &&
    (has(query.name, 'name') || has(query.name, 'name_company')) &&
    (!query.branch_id || isIn(world, member, query.branch_id)) &&
    (!query.tag_id || member.tag_ids.includes(Number(query.tag_id))) &&
    (!query.industry_id || company.industry_id === Number(query.industry_id)) &&
    (query.is_auth !== '1' || isCertified(member)) &&
    (query.is_my_collect !== '1' || savedContactOf(world, viewer, member) !== undefined) &&
    (!wantsFellows || areFellows(viewer, member)) &&
    (!wantsSchoolmates || areSchoolmates(viewer, member))
  )
}

function isIn(world: World, member: Member, organizationId: string): boolean {
  const organization = world.organizations.get(organizationId)
  return organization !== undefined && membershipIn(world, member, organization) !== undefined
}
