import type { UserCenter } from '@/services/profile/userApi'
import type { PagePath } from '@/services/routes'
import { toText } from '@/services/values/fields'

export interface RankingCell {
  label: string
  value: string
  path: PagePath
}

/** What a member has earned, and how that compares with others. */
export function rankingCells({ balance, tavlo_ranking: ranking }: UserCenter): RankingCell[] {
  const rows = [
    ['Tavlo值', balance?.total_tavlo, '/pagesUser/wallet/myWallet'],
    ['Tavlo币', balance?.amount, '/pagesUser/wallet/myTavlocoin'],
    ['Tavlo值年度排名', ranking?.sort, '/pagesUser/wallet/yearRanking'],
    ['Tavlo值累计排名', ranking?.total_sort, '/pagesUser/wallet/aggregateRanking'],
    ['引荐人月排名', ranking?.month_auth_user_sort, '/pagesUser/referrer/referrerRanking'],
    ['引荐人累计排名', ranking?.total_auth_user_sort, '/pagesUser/referrer/referrerTotalRanking'],
  ] as const
  return rows.map(([label, value, path]) => ({ label, value: toText(value) || '--', path }))
}
