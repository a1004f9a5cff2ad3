import { openMallMiniProgram } from '@/services/mall'
import { navigation } from '@/services/navigation'
import type { PagePath } from '@/services/routes'
import { store } from '@/store'
import type { RedDotType } from '@/store/modules/indexRedDot'
import { markHome } from './markHome'

export interface HomeQuickEntry {
  key: string
  label: string
  icon: string
  /** What is new behind it, in the store's module of red dots. */
  redDot: 'activityRedDot' | `${RedDotType}Num`
  /** None for the mall, which is a mini-program. */
  route?: PagePath
}

export const quickEntries: readonly HomeQuickEntry[] = [
  {
    key: 'offline',
    label: '线下',
    icon: '/static/newapp/icon-underline@2x.png',
    redDot: 'activityRedDot',
    route: '/pagesHome/index/information',
  },
  {
    key: 'activity',
    label: '活动',
    icon: '/static/newapp/icon-activity@2x.png',
    redDot: 'activityRedDot',
    route: '/pagesContacts/index/activity/index',
  },
  {
    key: 'mall',
    label: '商城',
    icon: '/static/newapp/icon-store@2x.png',
    redDot: 'pNum',
  },
  {
    key: 'news',
    label: '喜报',
    icon: '/static/newapp/icon-goodsNew@2x.png',
    redDot: 'telNum',
    route: '/pagesGoodNews/index/goodNewList',
  },
  {
    key: 'reward',
    label: '奖励',
    icon: '/static/newapp/icon-reward@2x.png',
    redDot: 'carNum',
    route: '/pagesUser/referrer/referrerRanking?type=tavlo',
  },
]

/** Whoever opens an entry has seen what was new behind it. */
export async function openQuickEntry({ key, label, redDot, route }: HomeQuickEntry): Promise<void> {
  markHome(`quickAction.${key}`, `首页快捷入口-${label}`)
  if (redDot === 'activityRedDot') store.commit('indexRedDot/consumeActivityDot')
  else store.commit('indexRedDot/consumeDot', redDot.replace('Num', '') as RedDotType)
  await (route ? navigation.push(route) : openMallMiniProgram())
}
