import { mediaPathOf } from '@/services/media/records'
import { entriesOf, firstPresent, toNumber, toText } from '@/services/values/fields'
import { isOffShelf } from './look'
import type { GoodsRecord } from './records'

/** What is written about goods; pictures are addresses of the server, or files of this phone. */
export interface GoodsFields {
  title: string
  description: string
  price: string
  link: string
  /** 0 is on sale. */
  status: number
  sort: string | number
  gallery: string[]
  detailImages: string[]
}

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
