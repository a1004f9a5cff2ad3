import { publish, type Content } from './content'
import type { Member } from './member'
import { tellGoodNews } from './news'
import { later } from './schedule'
import { second } from './time'
import type { World } from './world'

type GoodNews = Pick<Content, 'title' | 'content'> & {
  poster: string
  /** The members whom it is about, as far as they were chosen. */
  partner_ids: number[]
}

const timeToReview = 5 * second

/** Others see it once the platform has looked at it. */
export function announce(
  world: World,
  { id: user_id }: Member,
  { title, content, poster, partner_ids }: GoodNews,
): void {
  later(world, timeToReview, () => {
    if (!world.members.get(user_id)) return
    const telegram = { image: poster }
    const post = publish(world, { data_type: 'telegram', user_id, title, content, imgs: [poster], telegram })
    tellGoodNews(world, post, partner_ids)
  })
}
