import { computed } from 'vue'
import type { CardPage, CardShop } from './context'

/** What the card's owner sells. */
export function useShop({ state }: CardPage): CardShop {
  return {
    view: computed(() => ({ isOwner: state.isOwner })),
    dock: {
      showGoodsManagement: false,
      managingGoods: false,
      goodsActionPending: false,
      canManageSelectedGoods: false,
      showPublishGoods: false,
      showAddGoods: false,
    },
    open() {},
    refresh() {},
    loadMore() {},
    manage() {},
    leaveManagement: () => true,
    deleteSelected() {},
    changeStatusOfSelected() {},
    sort() {},
    add() {},
    openGoods() {},
  }
}
