import { removeContent } from './content'
import type { World } from './world'

/** What a member offers in the shop window of the business card. */
export interface Goods {
  id: number
  user_id: number
  title: string
  desc: string
  price: string
  /** What the price is for, such as one piece. */
  unit?: string
  /** Where it can be bought. */
  url: string
  cover: string
  goods_imgs: string[]
  detail_img: string[]
  /** 1 on sale, 2 taken off. */
  status: 1 | 2
  /** The highest stands first. */
  sort: number
  /** How often others have looked at it. */
  view: number
}

/** The posts that show the goods go with them. */
export function removeGoods(world: World, goods: Goods[]): void {
  const ids = new Set(goods.map(({ id }) => id))
  world.goods.remove(({ id }) => ids.has(id))
  for (const content of world.contents.where(({ goods_id }) => ids.has(goods_id ?? 0))) {
    removeContent(world, content)
  }
}
