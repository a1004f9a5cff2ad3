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
