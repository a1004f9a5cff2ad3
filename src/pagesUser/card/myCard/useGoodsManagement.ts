import { computed, ref, shallowRef, watch } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { feedback } from '@/services/feedback/feedback'
import { fetchAllGoodsForSort } from '@/services/goods/allGoods'
import { goodsApi } from '@/services/goods/api'
import { isOffShelf } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import { unlessDone } from '@/services/request/lostAnswer'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { takeBackPresses } from '@/shell/pages/backPress'
import { usePage } from '@/shell/pages/page'
import type { CardPage } from './context'

const mostSelected = 100

/** What can be done to goods, and what they are like afterwards. */
const actions = {
  删除: { send: goodsApi.deleteBatch, isDone: (goods?: GoodsRecord) => !goods },
  上架: { send: goodsApi.publishBatch, isDone: (goods?: GoodsRecord) => goods && !isOffShelf(goods) },
  下架: { send: goodsApi.unpublishBatch, isDone: (goods?: GoodsRecord) => goods && isOffShelf(goods) },
}

/** Answers what the server says of it. */
async function act(verb: keyof typeof actions, ids: Id[], ownerId: Id): Promise<string | undefined> {
  const { send, isDone } = actions[verb]
  const areDone = async () => {
    const shop = await fetchAllGoodsForSort(ownerId)
    return ids.every((id) => isDone(shop.find((goods) => Number(goods.id) === Number(id))))
  }
  const answer = await send(ids).catch((error) => unlessDone(error, areDone))
  // The lists hear of it with the answer.
  if (!answer) emit('myShop.refresh')
  return answer?.message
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
    const task = async () => {
      const message = await feedback.withLoading(`${verb}中`, () => act(verb, ids, state.ownerId))
      end()
      feedback.toast(message || `${verb}成功`)
    }
    await run(task, `${verb}失败，请重试`)
  }

  async function deleteSelected(): Promise<void> {
    const ids = selectedIds.value
    if (!isManaging.value || isBusy.value) return
    if (!ids.length) return feedback.toast('请先选择要删除的商品')
    const isConfirmed = await ask({
      title: '删除商品',
      content: `确定删除选中的 ${ids.length} 件商品吗？关联动态也会被删除。`,
      confirmText: '删除',
      confirmColor: 'var(--danger)',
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
