import { openMallMiniProgram } from '@/services/mall'
import { navigation } from '@/services/navigation'
import { emptyListImage, emptyStateImageUrl } from '@/services/media/pictures'

/** What members earn: points, which rank them, and coins, which buy something. */
export const currencies = {
  points: {
    unit: 'Tavlo值',
    title: 'Tavlo值记录',
    historyTitle: '全部奖励记录',
    emptyText: '暂无Tavlo值记录',
    emptyImage: emptyStateImageUrl,
    ledger: 2,
    totals: ['total_tavlo', 'tavlo'],
    offer: '我的奖品',
    openOffer: () => navigation.push('/pagesUser/referrer/referrerRanking', { type: 'tavlo' }),
  },
  coins: {
    unit: 'Tavlo币',
    title: '我的Tavlo币',
    historyTitle: '全部交易记录',
    emptyText: '列表为空',
    emptyImage: emptyListImage,
    ledger: 0,
    totals: ['amount', 'total_money'],
    offer: 'Tavlo币兑换商城',
    openOffer: () => openMallMiniProgram(),
  },
} as const

export type Currency = keyof typeof currencies
