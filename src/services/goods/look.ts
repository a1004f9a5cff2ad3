import { mediaList, secureMediaUrl } from '@/services/media/records'
import { toText } from '@/services/values/fields'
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
