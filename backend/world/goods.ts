/** What a member offers in the shop window of the business card. */
export interface Goods {
  id: number
  user_id: number
  title: string
  desc: string
  price: string
  /** Where it can be bought. */
  url: string
  cover: string
  goods_imgs: string[]
  detail_img: string[]
  /** 1 on sale, 2 taken off. */
  status: 1 | 2
  /** The highest stands first. */
  sort: number
}
