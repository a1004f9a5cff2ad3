import type { VisitStep } from '@/services/card/records'
import type { Member } from './member'
import { day, minute } from './time'
import type { World } from './world'

/** Who looks at a card: a member, or a guest by the id of their phone. */
export type Visitor = { visitor_id: number } | { tourist_id: string }

export interface Visit {
  id: number
  owner_id: number
  visitor_id?: number
  tourist_id?: string
  steps: { step_type: VisitStep; time: number; goods_id?: number; content_id?: number }[]
}

export const countedDays = 30
/** After such a pause somebody comes anew. */
const longestPause = 15 * minute

interface Arrival {
  /** The visit that the visitor's phone knows of. */
  session_id?: number
  isNew?: boolean
}

const keyOf = ({ visitor_id, tourist_id }: Partial<Record<'visitor_id' | 'tourist_id', unknown>>) =>
  visitor_id ? `member ${visitor_id}` : `guest ${tourist_id}`

export const startOf = ({ steps }: Visit) => steps[0]!.time

/** Notes a step in the visit that it belongs to. */
export function noteVisit(
  world: World,
  owner: Member,
  visitor: Visitor,
  step: Omit<Visit['steps'][number], 'time'>,
  { session_id, isNew = false }: Arrival = {},
): Visit {
  const time = world.now()
  const own = world.visits.where((visit) => visit.owner_id === owner.id && keyOf(visit) === keyOf(visitor))
  const standing =
    own.find(({ id }) => id === session_id) ??
    own.find(({ steps }) => time - steps.at(-1)!.time < longestPause)
  const visit =
    (!isNew && standing) || world.visits.add({ owner_id: owner.id, ...visitor, steps: [] })
  visit.steps.push({ ...step, time })
  return visit
}

/** The latest one first. */
export const visitsTo = (world: World, owner: Member): Visit[] =>
  world.visits
    .where(({ owner_id }) => owner_id === owner.id)
    .sort((one, other) => startOf(other) - startOf(one))

/** Somebody who comes again counts once. */
export function countVisitors(world: World, owner: Member): number {
  const since = world.now() - countedDays * day
  return new Set(
    visitsTo(world, owner)
      .filter((visit) => startOf(visit) >= since)
      .map(keyOf),
  ).size
}
