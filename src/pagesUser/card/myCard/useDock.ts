import { computed } from 'vue'
import { openPrivateMap } from '@/services/contacts/pages'
import type { CardPage } from './context'
import { cardTabs } from './useCardTabs'
import { useOwnerSaving } from './useOwnerSaving'

/** The bar under the card: its tabs, and above them what can be done in the tab that is open. */
export function useDock(page: CardPage) {
  const { state, shop, signIn, covers, tabs } = page
  const { saveOwner } = useOwnerSaving(state)

  /** Leads the owner to their contacts; others add the owner to theirs. */
  function myConnect(): unknown {
    if (state.isOwner) return openPrivateMap()
    if (!state.isSaved) signIn.gate(saveOwner)
  }

  return computed(() => ({
    ...shop.dock,
    activeTab: state.activeTab,
    tabs: cardTabs,
    myConnectLabel: !state.isOwner && state.isSaved ? '已存人脉' : '我的人脉',
    showGenerateCard: !state.isOwner,
    onMyConnect: myConnect,
    onShareCard: covers.share,
    onGenerateCard: covers.generate,
    onManageGoods: shop.manage,
    onSortGoods: shop.sort,
    onAddGoods: shop.add,
    onCancelGoodsManagement: shop.leaveManagement,
    onDeleteGoods: shop.deleteSelected,
    onChangeGoodsStatus: shop.changeStatusOfSelected,
    onSwitchTab: tabs.switchTo,
  }))
}
