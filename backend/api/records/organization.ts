/*
 * Turns organisations from the world into the shapes that the app's pages expect. The list record
 * is the base; the detail record spreads it and puts back the texts that lists leave out. The
 * chart is built from the memberships that carry an office, one entry for each officer. Counts,
 * the viewer's own flag and the offices are worked out from memberships on each call, so none of
 * them is stored in the records.
 */
import type { ChartRecord } from '@/services/organizations/chart'
import type { OrganizationDetailRecord } from '@/services/organizations/detail'
import type { OrganizationRecord } from '@/services/organizations/records'
import type { World } from '../../world'
import type { Member } from '../../world/member'
import {
  membershipIn,
  membersOf,
  rankOf,
  type Membership,
  type Organization,
} from '../../world/organization'
import { distanceTo, type Point } from '../../world/place'
import { friendshipOf } from '../../world/relation'
import { chatIdentityOf, userRecord } from './member'

/** A branch or a chamber of commerce in a list, with whoever presides over it. */
export function organizationRecord(
  world: World,
  viewer: Member | undefined,
  organization: Organization,
  origin?: Point,
) {
  // The fields named here are taken out of the list record and the rest goes out as it stands, so
  // a field added to `Organization` reaches clients unless it is also named here. `president_id`
  // returns below as `user_id`.
  const { president_id, desc: _, president_desc: __, join_explain: ___, ...fields } = organization
  return {
    ...fields,
    number: membersOf(world, organization).length,
    distance: distanceTo(origin, organization),
    user_id: president_id,
    is_add: membershipIn(world, viewer, organization) ? 1 : 0,
  } satisfies OrganizationRecord
}

/** On its own pages. */
export function organizationDetail(
  world: World,
  viewer: Member | undefined,
  organization: Organization,
): OrganizationDetailRecord {
  const { desc, join_explain, president_desc, president_id, company_name, user_job } = organization
  // The president's company and job come from the organisation, and only `user` comes from the
  // member. An id that belongs to nobody gives an empty list instead of a failure.
  const president = world.members.get(president_id)
  return {
    ...organizationRecord(world, viewer, organization),
    desc,
    join_explain,
    president_desc,
    president: president
      ? [{ is_president: 1, user_id: president_id, company_name, job: user_job, user: userRecord(president) }]
      : [],
  }
}

/** Beside what somebody writes in its name, with the office of the writer. */
export function organizationInfo(world: World, organization: Organization, writer: Member | undefined) {
  const { id, title, background_icon, address, full_address, city, area } = organization
  // A writer who is absent or does not belong here gets an empty job, so `president` still holds
  // one entry.
  const job = membershipIn(world, writer, organization)?.job ?? ''
  return {
    id,
    title,
    background_icon,
    president: [{ job }],
    address,
    full_address,
    city,
    area,
  }
}

/** Whoever holds an office; a president from outside stands there without an account. */
export function chartRecords(
  world: World,
  viewer: Member | undefined,
  organization: Organization,
): ChartRecord[] {
  // An empty job marks an ordinary member, who has no place in the chart.
  const officers = membersOf(world, organization).filter(({ job }) => job !== '')
  const chart = officers.map((officer) => chartRecord(world, viewer, organization, officer))
  const { president_id, user_name, user_job } = organization
  // The extra entry goes in front only when there is no `president_id` but a `user_name` is set.
  // It has no `id` and no `user_id`, so readers of the chart must cope without them.
  return president_id || !user_name ? chart : [{ sort: 1, is_president: 1, job: user_job }, ...chart]
}

/**
 * The key for the organisation's id depends on its kind: `branch_id` for a branch,
 * `commerce_club_id` for anything else. Each membership must name an existing member, because the
 * lookup has no fallback.
 */
function chartRecord(
  world: World,
  viewer: Member | undefined,
  { id: organizationId, kind, president_id }: Organization,
  { id, user_id, job }: Membership,
): ChartRecord {
  const member = world.members.get(user_id)!
  return {
    id,
    sort: rankOf(job),
    user_id,
    user: userRecord(member),
    job,
    is_president: user_id === president_id ? 1 : 0,
    is_friends: friendshipOf(world, viewer, member) ? 1 : 0,
    [kind === 'branch' ? 'branch_id' : 'commerce_club_id']: organizationId,
    im_info: chatIdentityOf(world, member),
  }
}

