import type { FeedCard } from '@/services/feed/cards'
import type { ContentDetail } from '@/services/feed/detail'
import type { ContentRecord } from '@/services/feed/records'

/** What the share sheet needs to know of a post. */
export function toShareRecord(post: ContentDetail): ContentRecord {
  const { id, type: data_type, shareTitle, title, originalImages: imgs, videos, goods } = post
  return {
    id,
    data_type,
    shareTitle,
    title,
    imgs,
    videos: videos.map(({ url }) => ({ url })),
    user_goods: goods && { cover: goods.image },
  }
}

/** The same of a card, which has a title for each post, and a picture for good news that has nothing but its poster. */
export function cardToShareRecord(card: FeedCard): ContentRecord {
  const { id, data_type, shareTitle, imgs, originalCover: cover, videos, user_goods } = card
  return { id, data_type, shareTitle, imgs, cover, videos, user_goods }
}
