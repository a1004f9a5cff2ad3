import type { CompanyRecord, PersonRecord } from '@/services/people/records'
import type { Balance } from '@/services/profile/userApi'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** Which ranking a reward plan belongs to: points or certified referrals, counted over a month, the year or ever. */
export type BoardType = 'month' | 'auth_month' | 'auth_total' | 'year' | 'total'

/** Each board counts something else, and has a field of its own for the score and for the rank. */
export type RankingRecord = Fields<{
  user_id: Id
  id: Id
  user: PersonRecord
  company: CompanyRecord
  updated_at: string
  tavlo: Numeric
  sort: Numeric
  total_tavlo: Numeric
  total_sort: Numeric
  month_tavlo: Numeric
  month_sort: Numeric
  month_auth_user: Numeric
  month_auth_user_sort: Numeric
  total_auth_user: Numeric
  total_auth_user_sort: Numeric
}>

/** The rows stand in the first of these lists that is present. */
export type RankingAnswer = Fields<
  Record<'all' | 'data' | 'list', (RankingRecord | null)[]> & {
    /** The signed-in member's own row. */
    owner: RankingRecord
    /** The days between which the board counts. */
    rankDate: Fields<Record<'begin_at' | 'end_at', string>>
  }
>

/** What the best of a board get, as HTML; nothing where no reward is offered at the moment. */
export type RewardInfo = Fields<{ desc: string }> | null

/** Something that points or coins were given or taken for. */
export type LedgerRecord = Fields<{
  id: Id
  name: string
  title: string
  remark: string
  /** 1 was given, anything else taken. */
  type: Numeric
  amount: Numeric
  price: Numeric
  value: Numeric
  updated_at: string
  created_at: string
  /** 0 is still being booked. */
  status: Numeric
}>

/** The member's balance, in a record of its own or bare. */
export type BalanceAnswer = Balance &
  Fields<{
    balance: Balance
    /** The first tells how many points stand for one yuan. */
    rule: Fields<{ value: Numeric }>[]
  }>
