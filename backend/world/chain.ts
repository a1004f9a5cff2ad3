import { isShownIn } from './block'
import type { Member } from './member'
import { friendsOf } from './relation'
import type { World } from './world'

/** How far a person stands from whose chain it is. */
export type Degree = 'first' | 'second' | 'third'

/** Who brought the member here: by an invitation, or by vouching for them. */
function referrersOf(world: World, { inviter_id, certification }: Member): Member[] {
  return distinct([inviter_id, certification?.cert_user_id].map((id) => world.members.get(id)))
}

/** Who came through the member. Somebody whom one member invited and another vouched for came through both. */
function referredBy(world: World, { id }: Member): Member[] {
  return world.members.where(({ inviter_id, certification }) =>
    [inviter_id, certification?.cert_user_id].includes(id),
  )
}

/** The same as others see it: nobody, where the member keeps the chain to themselves. */
const shownBehind = (world: World, member: Member): Member[] =>
  member.is_link === 1 ? referredBy(world, member) : []

const distinct = (members: (Member | undefined)[]): Member[] =>
  [...new Set(members)].filter((member) => member !== undefined)

export function peopleAround(world: World, owner: Member, degree: Degree): Member[] {
  const near = [...referrersOf(world, owner), ...referredBy(world, owner)]
  const people = {
    first: () => near,
    second: () =>
      [
        ...referrersOf(world, owner).flatMap((member) => referrersOf(world, member)),
        ...referredBy(world, owner).flatMap((member) => shownBehind(world, member)),
      ].filter((member) => !near.includes(member)),
    third: () => [
      ...friendsOf(world, owner),
      ...world.follows
        .where(({ from_id, user_type }) => from_id === owner.id && user_type === 1)
        .map(({ to_id }) => world.members.get(to_id)),
    ],
  }
  return distinct(people[degree]()).filter(({ id }) => id !== owner.id)
}

export interface ChainBranch {
  member: Member
  branches: ChainBranch[]
}

/**
 * Everybody who came through the member, however far, as the viewer sees it. Two who vouch for each other would go on
 * for ever.
 */
export function chainOf(
  world: World,
  member: Member,
  viewer: Member | undefined,
  above: Member[] = [],
): ChainBranch {
  const path = [...above, member]
  const next = nextInChain(world, member, viewer).filter((referred) => !path.includes(referred))
  return { member, branches: next.map((referred) => chainOf(world, referred, viewer, path)) }
}

/** One step of it. */
export function nextInChain(world: World, member: Member, viewer: Member | undefined): Member[] {
  const next = member.id === viewer?.id ? referredBy(world, member) : shownBehind(world, member)
  return next.filter((referred) => isShownIn(world, member.id, referred, viewer))
}

export const countRelations = ({ branches }: ChainBranch): number =>
  branches.reduce((count, branch) => count + 1 + countRelations(branch), 0)
