import type { Member } from './member'
import type { RegionFields } from './region'
import type { World } from './world'

/** A local branch of the platform or a chamber of commerce. */
export interface Organization extends RegionFields {
  id: number
  kind: 'branch' | 'commerce'
  title: string
  /** In a line, for lists. */
  show_desc: string
  /** These are HTML. */
  desc: string
  join_explain: string
  president_desc: string
  background_icon: string
  /** None where nobody of the platform presides. */
  president_id?: number
  /** The president as the organisation presents them. */
  user_name: string
  company_name: string
  user_job: string
  user_icon: string
  address: string
  /** With the region before it. */
  full_address: string
  latitude: number | ''
  longitude: number | ''
  /** The president's term. */
  begin_at: string
  end_at: string
  /** What the platform's reviewer says of founding it: 0 nothing yet, 1 accepted, 2 refused. */
  status: 0 | 1 | 2
}

export interface Membership {
  id: number
  organization_id: number
  user_id: number
  /** An office; most have none. */
  job: string
  /** 1 for the branch whose name stands beside the member's. */
  is_show: 0 | 1
}

/** Offices from the highest down. */
export const offices = ['会长', '副会长', '秘书长', '理事']

export const rankOf = (job: string): number => offices.indexOf(job) + 1 || offices.length + 1

export const isFounded = ({ status }: Organization): boolean => status === 1

export const membersOf = (world: World, { id }: Organization): Membership[] =>
  world.memberships.where(({ organization_id }) => organization_id === id)

export const membershipIn = (world: World, member: Member | undefined, { id }: Organization): Membership | undefined =>
  world.memberships.find(({ organization_id, user_id }) => organization_id === id && user_id === member?.id)

export function addMember(world: World, organization: Organization, user_id: number, job = ''): Membership {
  return world.memberships.add({ organization_id: organization.id, user_id, job, is_show: 0 })
}

/** Whoever holds an office writes in the name of the organisation and looks after its news. */
export function organizationsManagedBy(world: World, member: Member): Organization[] {
  const held = world.memberships.where(({ user_id, job }) => user_id === member.id && job !== '')
  return held.flatMap(({ organization_id }) => world.organizations.get(organization_id) ?? [])
}

/** The founded ones; a member has at most one branch. */
export const presidedBy = (world: World, { id }: Member): Organization[] =>
  world.organizations.where((organization) => organization.president_id === id && isFounded(organization))

export const ownBranchOf = (world: World, member: Member): Organization | undefined =>
  presidedBy(world, member).find(({ kind }) => kind === 'branch')

/** The name that a member shows of a branch. */
export function shownBranchOf(world: World, { id }: Member): string | undefined {
  const shown = world.memberships.find(({ user_id, is_show }) => is_show === 1 && user_id === id)
  return world.organizations.get(shown?.organization_id)?.title
}

export function showBranch(world: World, { id }: Member, shown: Membership): void {
  for (const membership of world.memberships.where(({ user_id }) => user_id === id)) {
    membership.is_show = membership === shown ? 1 : 0
  }
}
