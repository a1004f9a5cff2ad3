import { computed } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { userApi } from '@/services/profile/userApi'
import { emit } from '@/shell/events'
import type { CardPage } from './context'
import { cardTabs } from './useCardTabs'
import { openPrivateMap } from './useProfile'

/** The bar under the card: its tabs, and above them what can be done in the tab that is open. */
export function useDock(page: CardPage) {
  const { state, shop, signIn, covers, tabs } = page
  let isSaving = false

  /** Leads the owner to their contacts; others add the owner to theirs. */
  function myConnect(): unknown {
    if (state.isOwner) return openPrivateMap()
    if (!state.isSaved) signIn.gate(saveOwner)
  }

  async function saveOwner(): Promise<void> {
    const id = state.card?.id
    // A guest may turn out to be the owner, or to have saved them long ago.
    if (isSaving || !id || state.isOwner || state.isSaved) return
    isSaving = true
    try {
      await userApi.privateMapConvert(id)
      state.isSaved = true
      feedback.toast('添加成功')
      emit('connectMy:refresh', undefined)
    } catch (error) {
      feedback.failure(error, '添加失败')
    } finally {
      isSaving = false
    }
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
