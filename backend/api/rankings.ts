import type { RankingAnswer, RankingRecord } from '@/services/rankings/records'
import { htmlOf } from '../texts/html'
import { rewardPlans } from '../texts/rewardPlans'
import { beginningOf, boards, standingOf, standingsOf, type Standing } from '../world/ranking'
import { timeText } from '../world/time'
import type { World } from '../world'
import { answer, viewerOf, type Backend } from './context'
import { userRecord } from './records/member'

/** How many a board shows. */
const boardSize = 100

/** Each call has names of its own for the score and the rank. */
const calls = [
  ['weekRanking', 'week', 'week_tavlo', 'week_sort'],
  ['monthRanking', 'month', 'month_tavlo', 'month_sort'],
  ['current', 'year', 'tavlo', 'sort'],
  ['totalRanking', 'total', 'total_tavlo', 'total_sort'],
  ['monthAuthRanking', 'auth_month', 'month_auth_user', 'month_auth_user_sort'],
  ['totalAuthRanking', 'auth_total', 'total_auth_user', 'total_auth_user_sort'],
] as const

export function rankingsApi(front: Backend): void {
  for (const [path, type, scoreName, rankName] of calls) {
    front.get(`/ranking/${path}`, (c) => {
      const { world } = c.var
      const [viewer, counted] = [viewerOf(c), boards[type]]
      const show = ({ member, score, rank }: Standing): RankingRecord => ({
        id: member.id,
        user_id: member.id,
        user: userRecord(member),
        company: { job_name: member.company.job_name, company_name: member.company.company_name },
        updated_at: timeText(world.now()),
        [scoreName]: score,
        [rankName]: rank,
      })
      const board: RankingAnswer = {
        all: standingsOf(world, counted).slice(0, boardSize).map(show),
        owner: viewer ? show(standingOf(world, counted, viewer)) : null,
        rankDate: periodOf(world, beginningOf(world, counted)),
      }
      return answer(c, board)
    })
  }

  front.get('/ranking/weekRanking/info', (c) => {
    const plan = new Map(Object.entries(rewardPlans)).get(c.req.query('type') ?? '')
    return answer(c, plan ? { desc: htmlOf(plan) } : null)
  })
}

const dayOf = (time: string) => time.slice(0, 10)

const periodOf = (world: World, begin: string): RankingAnswer['rankDate'] =>
  begin ? { begin_at: dayOf(begin), end_at: dayOf(timeText(world.now())) } : null
