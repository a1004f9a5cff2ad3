/*
 * Turns goods into the content record from which share cards are built, with the id taken from
 * either field.
 */
import type { ContentRecord } from '@/services/feed/records'
import { firstPresent } from '@/services/values/fields'
import type { GoodsRecord } from './records'

/** Goods as the share services take them. */
export function goodsShareContent(goods: GoodsRecord): ContentRecord {
  const { id, goods_id, title, cover, goods_imgs, detail_img } = goods
  return {
    id: firstPresent(id, goods_id),
    data_type: 'goods',
    title,
    user_goods: { cover, goods_imgs: listOf(goods_imgs), detail_img: listOf(detail_img) },
  }
}

/**
 * Without this check a string would pass for a list of single characters.
 */
const listOf = <T>(value: T[] | null | undefined): T[] => (Array.isArray(value) ? value : [])
