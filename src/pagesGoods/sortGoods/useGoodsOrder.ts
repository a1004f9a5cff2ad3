import { computed, ref, shallowRef } from 'vue'
import type { DragSortRow } from '@/components/form/AppDragSortList.vue'
import { failureText, feedback } from '@/services/feedback/feedback'
import { fetchAllGoodsForSort } from '@/services/goods/allGoods'
import { goodsApi } from '@/services/goods/api'
import { goodsPicture, priceText } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import { computeGoodsSortUpdates, type GoodsSortItem } from '@/services/goods/sort'
import { presetImageUrl } from '@/services/media/imageUrls'
import { newestOnly } from '@/services/newestOnly'
import { currentMemberId } from '@/services/profile/memberId'
import { unlessDone } from '@/services/request/lostAnswer'
import { toText } from '@/services/values/fields'
import { emit } from '@/shell/events'

/** The order in which the member's goods are shown, and its saving. */
export function useGoodsOrder() {
  const rows = shallowRef<DragSortRow[]>([])
  const isLoading = ref(true)
  const isSaving = ref(false)
  const failure = ref('')
  const savedKey = ref('')
  const goodsSortOrderKey = computed(() => rows.value.map(({ id }) => id).join())
  const begin = newestOnly()

  async function load(): Promise<void> {
    const isNewest = begin()
    isLoading.value = true
    failure.value = ''
    try {
      const found = await fetchAllGoodsForSort(currentMemberId())
      if (!isNewest()) return
      rows.value = found.map(toRow)
      savedKey.value = goodsSortOrderKey.value
    } catch (error) {
      if (!isNewest()) return
      failure.value = failureText(error, '加载失败，请重试')
    }
    isLoading.value = false
  }

  /** What the server has yet to take over. Another phone may have deleted goods, or put new ones into the shop. */
  async function readRest(): Promise<GoodsSortItem[][]> {
    const goods = await fetchAllGoodsForSort(currentMemberId())
    const served = new Map(goods.map((record) => [toText(record.id), toRow(record)]))
    const shown = new Set(rows.value.map(({ id }) => id))
    const order = rows.value.flatMap(({ id }) => served.get(id) ?? [])
    ;[...served.values()].forEach((row, place) => shown.has(row.id) || order.splice(place, 0, row))
    rows.value = order
    savedKey.value = [...served.keys()].join()
    return order.length ? computeGoodsSortUpdates(order.map(({ id }) => id), goods) : []
  }

  /** Answers whether the order is saved. */
  async function save(): Promise<boolean> {
    let saved = 0
    isSaving.value = true
    try {
      const rest = await readRest()
      const write = async () => {
        for (const items of rest) {
          // So that a member who drags the goods back after a failure can save that too.
          savedKey.value = ''
          await goodsApi.sortBatch(items)
          saved += items.length
        }
      }
      await write().catch((error) => unlessDone(error, async () => !(await readRest()).length))
    } catch (error) {
      if (saved) feedback.toast('部分商品已保存，请重试完成排序')
      else feedback.failure(error, '保存失败，请重试')
      return false
    } finally {
      isSaving.value = false
    }
    savedKey.value = goodsSortOrderKey.value
    emit('myShop.refresh')
    feedback.toast('排序已保存')
    return true
  }

  return {
    rows,
    isLoading,
    isSaving,
    failure,
    hasChanged: computed(() => goodsSortOrderKey.value !== savedKey.value),
    load,
    save,
  }
}

function toRow({ id, title, price, cover, goods_imgs }: GoodsRecord): DragSortRow {
  return {
    id: toText(id),
    title: toText(title),
    subtitle: priceText({ price }),
    image: presetImageUrl(goodsPicture({ cover, goods_imgs }), 'feedGoods'),
  }
}
