import { avatarUrlOf } from '@/services/media/records'
import { nameOf } from '@/services/people/names'
import { walletRankingApi } from '@/services/rankings/api'
import type { BoardType, RankingRecord } from '@/services/rankings/records'
import { withoutSeconds } from '@/services/values/dates'
import { firstPresent, toNumber, toText } from '@/services/values/fields'

/** A member as a ranking shows them. */
export interface RankingRow {
  /** Empty where the server names nobody. */
  userId: string
  name: string
  icon: string
  job: string
  company: string
  updatedAt: string
  /** What the board counts. */
  value: string
  /** The rank; 0 for none. */
  sort: number
}

export interface RankingBoardConfig {
  type: BoardType
  request: typeof walletRankingApi.yearlyRanking
  normalizeRows: (rows: RankingRecord[]) => RankingRow[]
}

type Field = keyof RankingRecord

const board = (
  type: BoardType,
  request: RankingBoardConfig['request'],
  rank: Field,
  valueOf: (row: RankingRecord) => string,
): RankingBoardConfig => ({
  type,
  request,
  normalizeRows: (rows) =>
    rows.map((row) => ({
      userId: toText(firstPresent(row.user_id, row.id)),
      name: nameOf(row.user),
      icon: avatarUrlOf(row.user),
      job: row.company?.job_name ?? '',
      company: row.company?.company_name ?? '',
      updatedAt: withoutSeconds(row.updated_at),
      value: valueOf(row),
      sort: toNumber(row[rank]),
    })),
})

const people = (field: Field) => (row: RankingRecord) => `${toText(row[field]) || 0}人`
const points = (field: Field) => (row: RankingRecord) => toText(row[field]) || '0'

export const rankingBoards: Record<BoardType, RankingBoardConfig> = {
  auth_month: board('auth_month', walletRankingApi.monthAuthRanking, 'month_auth_user_sort', people('month_auth_user')),
  auth_total: board('auth_total', walletRankingApi.totalAuthRanking, 'total_auth_user_sort', people('total_auth_user')),
  month: board('month', walletRankingApi.monthlyRanking, 'month_sort', points('month_tavlo')),
  year: board('year', walletRankingApi.yearlyRanking, 'sort', points('tavlo')),
  total: board('total', walletRankingApi.aggregateRanking, 'total_sort', points('total_tavlo')),
}
