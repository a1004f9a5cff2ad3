import { presetImageUrl } from '@/services/media/imageUrls'
import { mediaUrlOf } from '@/services/media/records'
import { entriesOf, toNumber, toText } from '@/services/values/fields'
import type { GoodsRecord } from './records'

/** The picture that stands for goods; "" for those without any. */
export function goodsPicture({ cover, goods_imgs, detail_img }: GoodsRecord): string {
  return [mediaUrlOf(cover), ...picturesOf(goods_imgs), ...picturesOf(detail_img)].find(Boolean) ?? ''
}

/** Also those of old goods, whose addresses are not encrypted. */
const picturesOf = (list: GoodsRecord['goods_imgs']): string[] => entriesOf(list).map(mediaUrlOf).filter(Boolean)

export const isOffShelf = ({ status }: GoodsRecord): boolean => Number(status) === 2

/** Owners type words too, such as "面议" or "99元/件", and the wide digits and signs of a Chinese keyboard. */
export function priceText({ price }: { price?: unknown }): string {
  const text = toText(price).normalize('NFKC').trim()
  return /^\d[^元]*$/.test(text) ? `¥${text}` : text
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
  const cover = mediaUrlOf(goods.cover)
  const pictures = picturesOf(goods.goods_imgs)
  const gallery = pictures.length ? pictures : [cover].filter(Boolean)
  return {
    cover: presetImageUrl(cover, 'feedGoods'),
    gallery,
    goodsImgs: gallery.map((url) => presetImageUrl(url, 'feedSingle')),
    detailImgs: picturesOf(goods.detail_img),
    price: toText(goods.price) || '询价',
    unit: toText(goods.unit),
    title: toText(goods.title),
    description: toText(goods.desc),
    view: toNumber(goods.view),
    url: toText(goods.url).trim(),
  }
}
