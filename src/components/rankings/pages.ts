export type RankingPageKey = 'referrerRanking' | 'referrerTotalRanking' | 'yearRanking' | 'aggregateRanking'
type Taps = 'toProfile' | 'toWallet' | 'toReward'

interface RankingPageConfig {
  /** As tracking calls it. */
  name: string
  /** The place of the first control below the page's own ones. */
  firstControl: number
  /** Which taps are recorded by a key of the page, too. */
  records: Partial<Record<Taps, readonly [key: string, action: string]>>
}

const pointsRecords: RankingPageConfig['records'] = {
  toProfile: ['toOtherDetail', '跳转到用户详情页面'],
  toWallet: ['toWallet', '跳转到Tavlo值页面'],
  toReward: ['toReward', '跳转到奖励方案页面'],
}

/** In what the pages of the rankings differ, beside the board itself. */
export const rankingPages: Record<RankingPageKey, RankingPageConfig> = {
  referrerRanking: { name: '引荐人排行', firstControl: 4, records: { toWallet: ['toWallet', '跳转到Tavlo值'] } },
  referrerTotalRanking: {
    name: '引荐人累计排行',
    firstControl: 1,
    records: { toProfile: ['toOtherUser', '跳转到其他用户详情'] },
  },
  yearRanking: { name: 'TavloTavlo值年度排行榜', firstControl: 1, records: pointsRecords },
  aggregateRanking: { name: 'TavloTavlo值累计排行榜', firstControl: 1, records: pointsRecords },
}
