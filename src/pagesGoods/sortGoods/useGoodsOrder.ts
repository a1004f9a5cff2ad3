import { computed, ref, shallowRef } from 'vue'
import type { DragSortRow } from '@/components/form/AppDragSortList.vue'
import { failureText, feedback } from '@/services/feedback/feedback'
import { fetchAllGoodsForSort } from '@/services/goods/allGoods'
import { goodsApi } from '@/services/goods/api'
import { goodsPicture, priceText } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import { computeGoodsSortUpdates } from '@/services/goods/sort'
import { presetImageUrl } from '@/services/media/imageUrls'
import { currentMemberId } from '@/services/profile/memberId'
import { newestOnly } from '@/services/sessionGeneration'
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
  /** Goods whose new values were sent by a saving that failed: nobody knows which of them have arrived. */
  const unsure = new Set<number>()
  let goods: GoodsRecord[] = []
  const begin = newestOnly()

  async function load(): Promise<void> {
    const isNewest = begin()
    isLoading.value = true
    failure.value = ''
    try {
      const found = await fetchAllGoodsForSort(currentMemberId())
      if (!isNewest()) return
      goods = found
      rows.value = goods.map(toRow)
      savedKey.value = goodsSortOrderKey.value
    } catch (error) {
      if (!isNewest()) return
      failure.value = failureText(error, '加载失败，请重试')
    }
    isLoading.value = false
  }

  /** Answers whether the order is saved. */
  async function save(): Promise<boolean> {
    let saved = 0
    isSaving.value = true
    try {
      const order = rows.value.map(({ id }) => id)
      for (const items of computeGoodsSortUpdates(order, goods, unsure)) {
        items.forEach(({ id }) => unsure.add(id))
        // So that a member who drags the goods back after a failure can save that too.
        savedKey.value = ''
        await goodsApi.sortBatch(items)
        saved += items.length
      }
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
