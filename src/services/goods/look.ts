import { presetImageUrl } from '@/services/media/imageUrls'
import { mediaList, secureMediaUrl } from '@/services/media/records'
import { toNumber, toText } from '@/services/values/fields'
import type { GoodsRecord } from './records'

/** The picture that stands for goods; "" for those without any. */
export function goodsPicture({ cover, goods_imgs, detail_img }: GoodsRecord): string {
  return [secureMediaUrl(cover), ...mediaList(goods_imgs), ...mediaList(detail_img)].find(Boolean) ?? ''
}

export const isOffShelf = ({ status }: GoodsRecord): boolean => Number(status) === 2

/** Owners type words too, such as "面议". */
export function priceText({ price }: GoodsRecord): string {
  const text = toText(price).trim()
  return /^\d/.test(text) ? `¥${text}` : text
}

/** What the page shows that is about these goods alone. */
export interface GoodsDetailView {
  cover: string
  /** As large as the owner has put them there. */
  gallery: string[]
  /** As large as a phone is wide. */
  goodsImgs: string[]
  detailImgs: string[]
  price: string
  unit: string
  title: string
  description: string
  view: number
  url: string
}

export function toGoodsDetailView(goods: GoodsRecord): GoodsDetailView {
  const cover = secureMediaUrl(goods.cover)
  const pictures = mediaList(goods.goods_imgs, Infinity)
  const gallery = pictures.length ? pictures : [cover].filter(Boolean)
  return {
    cover: presetImageUrl(cover, 'feedGoods'),
    gallery,
    goodsImgs: gallery.map((url) => presetImageUrl(url, 'feedSingle')),
    detailImgs: mediaList(goods.detail_img, Infinity),
    price: toText(goods.price) || '询价',
    unit: toText(goods.unit),
    title: toText(goods.title),
    description: toText(goods.desc),
    view: toNumber(goods.view),
    url: toText(goods.url),
  }
}
