import { computed, reactive, shallowRef } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { useGoodsList } from '@/composables/useGoodsList'
import { goodsApi } from '@/services/goods/api'
import type { GoodsRecord } from '@/services/goods/records'
import { goodsShareContent } from '@/services/goods/shareContent'
import { navigation } from '@/services/navigation'
import { newestOnly } from '@/services/newestOnly'
import { toPage } from '@/services/request/pages'
import { toText, type Id } from '@/services/values/fields'
import type { CardPage, CardShop } from './context'
import { useGoodsManagement } from './useGoodsManagement'
import { useTabList } from './useTabList'

/** What the card's owner sells. */
export function useShop(page: CardPage): CardShop {
  const { state, visits } = page
  const banner = shallowRef<GoodsRecord[]>([])
  const beginBanner = newestOnly()
  let lastTitle = ''
  const management = useGoodsManagement(page)
  const { keyword, list, searchFor } = useGoodsList(
    () => state.ownerId,
    (query) => {
      // Another search finds other goods; the banner is the same for all.
      if (query.page === 1 && query.title === lastTitle) void loadBanner()
      lastTitle = query.title
    },
  )
  const { open } = useTabList(state, list, 'goods', ['goods.delete.success', 'myShop.refresh'])
  const hasGoods = computed(() => state.isOwner && Boolean(list.state.items.length || banner.value.length))
  const { run: openEditor } = useBusy()

  /** Shows the first goods whatever is searched for; without an answer those before stay. */
  async function loadBanner(): Promise<void> {
    const isNewest = beginBanner()
    const answer = await goodsApi.list({ page: 1, limit: 3, user_id: state.ownerId }).catch(() => undefined)
    if (answer && isNewest()) banner.value = toPage<GoodsRecord>(answer.data).items.slice(0, 3)
  }

  function search(text: string): void {
    management.clearSelection()
    searchFor(text)
  }

  function openGoods({ id }: GoodsRecord): void {
    if (!id) return
    void visits.report('open_goods', { ownerUserId: state.ownerId, goodsId: id }).catch(() => {})
    void navigation.push('/pagesGoods/goodsDetail', { id })
  }

  function add(): void {
    page.signIn.gate(() => {
      const query = state.isOwner ? {} : { return_to_my_card: 1 }
      return navigation.push('/pagesGoods/addGoods', query)
    })
  }

  const edit = (id: Id) => openEditor(() => navigation.push('/pagesGoods/addGoods', { id }), '无法打开商品编辑')
  const share = (goods: GoodsRecord): void => page.shareContent(goodsShareContent(goods))

  return {
    view: computed(() => ({
      list,
      companyName: toText(state.card?.company?.company_name),
      bannerGoods: banner.value,
      keyword: keyword.value,
      isOwner: state.isOwner,
      managing: management.isManaging.value,
      goodsActionPending: management.isBusy.value,
      selectedIds: management.selectedIds.value,
      isShown: state.isShown,
      'onUpdate:keyword': search,
      onDetail: openGoods,
      onAdd: add,
      onEdit: edit,
      onPublish: management.relist,
      onShare: share,
      onSelect: management.toggle,
    })),
    dock: reactive({
      showGoodsManagement: hasGoods,
      managingGoods: management.isManaging,
      goodsActionPending: management.isBusy,
      canManageSelectedGoods: computed(
        () => management.selectedIds.value.length > 0 && !management.isBusy.value,
      ),
      showPublishGoods: management.areAllOff,
      showAddGoods: computed(() => state.isOwner && list.state.status !== 'nodata'),
    }),
    open,
    manage: () => {
      if (hasGoods.value) management.start()
    },
    leaveManagement: management.leave,
    deleteSelected: management.deleteSelected,
    changeStatusOfSelected: management.changeStatusOfSelected,
    sort: () => {
      if (hasGoods.value) void navigation.push('/pagesGoods/sortGoods')
    },
    add,
    openGoods,
  }
}
