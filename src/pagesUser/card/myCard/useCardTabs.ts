import { computed, watch } from 'vue'
import { toText } from '@/services/values/fields'
import { onPullDownRefresh, onShow, usePage } from '@/shell/pages/page'
import type { CardPage, CardTabKey, CardTabs } from './context'

export interface CardTab {
  key: CardTabKey
  label: string
  icon: string
  activeIcon: string
}

const tab = (key: CardTabKey, label: string): CardTab => ({
  key,
  label,
  icon: `/pagesUser/static/ver7/tab-${key}.png`,
  activeIcon: `/pagesUser/static/ver7/tab-${key}-active.png`,
})

export const cardTabs: readonly CardTab[] = [
  tab('card', '首页'),
  tab('shop', '商品橱窗'),
  tab('dynamic', '用户动态'),
  tab('clue', '商机线索'),
]

/** The tabs of the card, which load what they show when they are first opened. */
export function useCardTabs(page: CardPage): CardTabs {
  const { state, visits } = page
  const shellPage = usePage()

  const title = computed(() => {
    const name = toText(state.card?.name)
    if (state.activeTab === 'card' && !state.isOwner && name) return `${name}的名片`
    return cardTabs.find(({ key }) => key === state.activeTab)?.label ?? '首页'
  })

  const contentOf = (key: CardTabKey) =>
    ({ card: undefined, shop: page.shop, dynamic: page.posts, clue: page.clues })[key]

  function switchTo(key: CardTabKey): void {
    if (!page.shop.leaveManagement() || key === state.activeTab) return
    page.posts.stopVideo()
    state.activeTab = key
    shellPage.scrollTo(0, 'instant')
    if (key === 'shop') {
      void visits.report('view_goods_showcase', { ownerUserId: state.ownerId }).catch(() => {})
    }
    if (state.ownerId) void contentOf(key)?.open()
  }

  watch(title, (text) => (shellPage.title = text))
  watch(
    () => state.ownerId,
    (id) => id && contentOf(state.activeTab)?.open(),
  )
  onShow(() => {
    shellPage.title = title.value
  })
  onPullDownRefresh(() => (state.activeTab === 'card' ? page.reader.loadAll({ silent: true }) : undefined))

  return { switchTo }
}
