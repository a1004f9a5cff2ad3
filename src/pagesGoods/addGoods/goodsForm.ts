import type { FieldFault } from '@/composables/useFieldFault'
import { isOffShelf } from '@/services/goods/look'
import type { GoodsRecord } from '@/services/goods/records'
import { mediaPathOf } from '@/services/media/records'
import type { GoodsForm, GoodsPublication } from '@/services/publish/goods'
import { entriesOf, firstPresent, toNumber, toText } from '@/services/values/fields'

/** What the form holds; pictures are addresses of the server, or files of this phone. */
export type GoodsFields = GoodsForm & Pick<GoodsPublication, 'gallery' | 'detailImages'> & { price: string }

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

/** Goods to be edited. */
export function goodsFieldsOf(goods: GoodsRecord): GoodsFields {
  const gallery = picturesIn(goods.goods_imgs)
  return {
    title: toText(goods.title),
    price: toText(goods.price),
    status: isOffShelf(goods) ? 1 : 0,
    sort: toNumber(firstPresent(goods.sort) ?? 1),
    description: toText(goods.desc),
    link: toText(goods.url),
    gallery: gallery.length ? gallery : picturesIn([goods.cover]),
    detailImages: picturesIn(goods.detail_img),
  }
}

const picturesIn = (list: GoodsRecord['goods_imgs'] | [GoodsRecord['cover']]): string[] =>
  entriesOf(list).map(mediaPathOf).filter(Boolean)

/** What keeps the goods from being sent. */
export function missingIn({ title, gallery }: GoodsFields): FieldFault<GoodsFields> | undefined {
  if (!title.trim()) return ['title', '请输入商品标题']
  return gallery.length ? undefined : ['gallery', '请至少上传一张商品相册图片']
}
