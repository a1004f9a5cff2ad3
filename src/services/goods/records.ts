import type { MediaValue } from '@/services/media/records'
import type { Fields, Id, Numeric } from '@/services/values/fields'

/** What a member sells, as its own pages and the posts about it show it. */
export type GoodsRecord = Fields<{
  id: Id
  /** Its id where another record holds it. */
  goods_id: Id
  title: string
  desc: string
  /** As the owner typed it, without a currency. */
  price: Numeric
  unit: string
  goods_imgs: MediaValue[]
  detail_img: MediaValue[]
  img: MediaValue
  cover: MediaValue
  /** Where it can be ordered. */
  url: string
  view: Numeric
  /** 2 is off the shelf, anything else on it. */
  status: Numeric
  /** The highest comes first. */
  sort: Numeric
  user_id: Id
  user: Fields<{ id: Id }>
}>
