import type { PersonRecord } from '@/services/people/records'
import type { Balance } from '@/services/profile/userApi'
import { apiPath } from '@/services/request/apiPath'
import { guestReadableRequest, requestClient, type CallOptions } from '@/services/request/client'
import type { Fields, Id, Numeric } from '@/services/values/fields'
import type { BalanceAnswer, BoardType, LedgerRecord, RankingAnswer, RewardInfo } from './records'

interface LedgerQuery {
  /** 2 for points, 0 for coins. */
  is_rmb: 2 | 0
  /** 0 for every row at once. */
  is_limit: 0
  /** Whose; the member's own when empty. */
  user_id?: Id
}

const ranking = (path: string, options?: CallOptions) => () =>
  requestClient.get<RankingAnswer | null>(`/ranking/${path}`, {}, options)
const openRanking = (path: string) => ranking(path, guestReadableRequest)

/** Points and coins, what they were given for, and who has earned most. */
export const walletRankingApi = {
  balanceDetail: () => requestClient.get<BalanceAnswer | null>('/user/balance/detail'),
  /** What the member got for those they vouched for. */
  authAwardStats: () =>
    requestClient.get<Fields<Record<'tavlo_val' | 'tavlo_money', Numeric>> | null>('/user/balance/auth/award/stats'),
  balanceRecords: (query: LedgerQuery) =>
    requestClient.get<LedgerRecord[] | Fields<{ data: LedgerRecord[] }> | null>('/user/balance/record', { ...query }),
  otherUser: (id: Id) =>
    requestClient.get<(PersonRecord & Fields<{ balance: Balance }>) | null>(apiPath`/user/other/detail/${id}`),
  yearlyRanking: openRanking('current'),
  aggregateRanking: openRanking('totalRanking'),
  weeklyRanking: ranking('weekRanking'),
  monthlyRanking: openRanking('monthRanking'),
  monthAuthRanking: openRanking('monthAuthRanking'),
  totalAuthRanking: openRanking('totalAuthRanking'),
  /** Serves the boards of all types, whatever its path says. */
  rewardInfo: (query: { type: BoardType | '' }) =>
    requestClient.get<RewardInfo>('/ranking/weekRanking/info', query, guestReadableRequest),
  /** How points or coins are earned, as HTML. */
  channel: (query: { type: 'value' | 'money' }) => requestClient.get<string | null>('/config/tavlo/channel', query),
}
