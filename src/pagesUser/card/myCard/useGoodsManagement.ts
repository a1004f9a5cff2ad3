import { computed, ref, shallowRef, watch } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { goodsApi } from '@/services/goods/api'
import { isOffShelf } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import type { Id } from '@/services/values/fields'
import { takeBackPresses } from '@/shell/pages/backPress'
import { usePage } from '@/shell/pages/page'
import type { CardPage } from './context'

const mostSelected = 100

const actions = {
  删除: goodsApi.deleteBatch,
  上架: goodsApi.publishBatch,
  下架: goodsApi.unpublishBatch,
}

const isGoodsId = (id: number) => Number.isSafeInteger(id) && id > 0

/** The mode in which an owner selects goods, and deletes them or moves them on or off the shelf together. */
export function useGoodsManagement({ state, ask }: CardPage) {
  const shellPage = usePage()
  const isManaging = ref(false)
  const { isBusy, run } = useBusy()
  const selection = shallowRef<readonly { id: number; isOff: boolean }[]>([])
  const selectedIds = computed(() => selection.value.map(({ id }) => id))
  const areAllOff = computed(() => selection.value.length > 0 && selection.value.every(({ isOff }) => isOff))

  function clearSelection(): void {
    selection.value = []
  }

  function end(): void {
    isManaging.value = false
    clearSelection()
  }

  function start(): void {
    if (!isBusy.value) isManaging.value = true
  }

  /** False while something is being done to the goods. */
  function leave(): boolean {
    if (isManaging.value && isBusy.value) return false
    end()
    return true
  }

  function toggle(goods: GoodsRecord): void {
    const id = Number(goods.id)
    if (!isManaging.value || isBusy.value || !isGoodsId(id)) return
    const others = selection.value.filter((selected) => selected.id !== id)
    if (others.length < selection.value.length) selection.value = others
    else if (others.length >= mostSelected) feedback.toast(`单次最多选择${mostSelected}件商品`)
    else selection.value = [...others, { id, isOff: isOffShelf(goods) }]
  }

  async function change(verb: keyof typeof actions, ids: Id[]): Promise<void> {
    if (!state.isOwner || !ids.length) return
    const act = async () => {
      const { message } = await feedback.withLoading(`${verb}中`, () => actions[verb](ids))
      end()
      feedback.toast(message || `${verb}成功`)
    }
    await run(act, `${verb}失败，请重试`)
  }

  async function deleteSelected(): Promise<void> {
    const ids = selectedIds.value
    if (!isManaging.value || isBusy.value) return
    if (!ids.length) return feedback.toast('请先选择要删除的商品')
    const isConfirmed = await ask({
      title: '删除商品',
      content: `确定删除选中的 ${ids.length} 件商品吗？关联动态也会被删除。`,
      confirmText: '删除',
    })
    if (isConfirmed && isManaging.value) await change('删除', ids)
  }

  watch(() => [state.isOwner, state.ownerId], end)
  takeBackPresses(
    () => shellPage,
    () => isManaging.value,
    (source) => {
      if (source === 'member') leave()
      return source === 'member'
    },
  )

  return {
    isManaging,
    isBusy,
    selectedIds,
    areAllOff,
    start,
    leave,
    clearSelection,
    toggle,
    deleteSelected,
    changeStatusOfSelected: () => change(areAllOff.value ? '上架' : '下架', selectedIds.value),
    /** Puts goods back that were taken off the shelf. */
    relist: (id: Id) => {
      if (!isManaging.value && isGoodsId(Number(id))) void change('上架', [Number(id)])
    },
  }
}
