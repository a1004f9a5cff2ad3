import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { isContent } from '@/services/feed/lists'
import type { ContentRecord } from '@/services/feed/records'
import type { ServerPage } from '@/services/request/pages'
import { useContentSync } from './useContentSync'
import { useDeletedContentFilter } from './useDeletedContentFilter'
import { usePagedList } from './usePagedList'

export type PostCard<Card extends FeedCard = FeedCard> = Card & {
  /** The server's record. */
  raw: ContentRecord
}

interface PostListOptions<Criteria, Card> {
  limit?: number
  criteria?: () => Criteria
  /** For cards that show more than others, or of posts that don't say themselves what they are. */
  toCard?: (record: ContentRecord) => Card
}

/** Posts as cards, which follow the likes, comments and deletions from anywhere in the app. */
export function usePostList<Criteria extends object, Card extends FeedCard = FeedCard>(
  fetchRows: (
    query: Criteria & { page: number; limit: number },
  ) => Promise<{ data?: ServerPage<ContentRecord> | null }>,
  { limit, criteria, toCard = (record) => toFeedCard(record) as Card }: PostListOptions<Criteria, Card> = {},
) {
  const list = usePagedList(
    async (query: Criteria & { page: number; limit: number }) => {
      const version = sync.beginRequest()
      return sync.applyResult(filterResult(await fetchRows(query)), version)
    },
    {
      limit,
      criteria,
      toItem: (raw: ContentRecord): PostCard<Card> => ({ ...toCard(raw), raw }),
      keyOf: ({ id }) => id ?? '',
    },
  )
  const sync = useContentSync(
    () => [list.state.items.map(({ raw }) => raw)],
    () => [list.state.items],
  )
  const { filterResult } = useDeletedContentFilter(
    () => [],
    (id) => list.removeItem((post) => isContent(post, id)),
  )
  return list
}
