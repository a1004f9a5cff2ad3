import type { BoardType } from '@/services/rankings/records'
import type { Member } from './member'
import { day, timeText } from './time'
import type { World } from './world'

type Count = readonly [memberId: number, amount: number]

interface Board {
  /** How far back it looks; to the beginning when left out. */
  days?: number
  count: (world: World, since: string) => Count[]
}

export interface Standing {
  member: Member
  /** None for those without a score. */
  rank: number | null
  score: number
}

const points = (world: World, since: string): Count[] =>
  world.earnings
    .where(({ created_at, taken_at = created_at }) => taken_at >= since)
    .map(({ member_id, tavlo }) => [member_id, tavlo])

/** Members who are certified because somebody vouched for them. */
const referrals = (world: World, since: string): Count[] =>
  world.members.all().flatMap(({ certification }) => {
    const { status, cert_user_id, approved_at = '' } = certification ?? {}
    return status === 2 && cert_user_id && approved_at >= since ? [[cert_user_id, 1] as const] : []
  })

export const boards: Record<BoardType | 'week', Board> = {
  week: { days: 7, count: points },
  month: { days: 30, count: points },
  year: { days: 365, count: points },
  total: { count: points },
  auth_month: { days: 30, count: referrals },
  auth_total: { count: referrals },
}

export const beginningOf = (world: World, { days }: Board): string =>
  days ? timeText(world.now() - days * day) : ''

/** Everybody who has something to show, the best first; of equals, who came to the app first. */
export function standingsOf(world: World, board: Board): Standing[] {
  const scores = new Map<number, number>()
  for (const [id, amount] of board.count(world, beginningOf(world, board))) {
    scores.set(id, (scores.get(id) ?? 0) + amount)
  }
  return world.members
    .where(({ id }) => (scores.get(id) ?? 0) > 0)
    .map((member) => ({ member, score: scores.get(member.id)! }))
    .sort((one, other) => other.score - one.score)
    .map((standing, index) => ({ ...standing, rank: index + 1 }))
}

export const standingOf = (world: World, board: Board, member: Member): Standing =>
  standingsOf(world, board).find(({ member: { id } }) => id === member.id) ?? { member, score: 0, rank: null }

/** Where a member stands on the boards that profiles tell of. */
export const ranksOf = (world: World, member: Member) => ({
  sort: standingOf(world, boards.year, member).rank,
  total_sort: standingOf(world, boards.total, member).rank,
  month_auth_user_sort: standingOf(world, boards.auth_month, member).rank,
  total_auth_user_sort: standingOf(world, boards.auth_total, member).rank,
})
