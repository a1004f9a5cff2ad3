import type { FieldFault } from '@/composables/useFieldFault'
import type { GoodsFields } from '@/services/goods/fields'

export const statuses = [
  { value: 0, text: '上架' },
  { value: 1, text: '下架' },
] as const

export const newGoods = (): GoodsFields => ({
  title: '',
  price: '',
  status: 0,
  sort: 1,
  description: '',
  link: '',
  gallery: [],
  detailImages: [],
})

/** What keeps the goods from being sent. */
export function missingIn({ title, gallery }: GoodsFields): FieldFault<GoodsFields> | undefined {
  if (!title.trim()) return ['title', '请输入商品标题']
  return gallery.length ? undefined : ['gallery', '请至少上传一张商品相册图片']
}
