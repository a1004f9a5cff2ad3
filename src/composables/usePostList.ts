import { toFeedCard, type FeedCard } from '@/services/feed/cards'
import { isContent } from '@/services/feed/lists'
import type { ContentRecord } from '@/services/feed/records'
import type { ServerPage } from '@/services/request/pages'
import { useContentSync } from './useContentSync'
import { useDeletedContentFilter } from './useDeletedContentFilter'
import { usePagedList } from './usePagedList'

export interface PostCard extends FeedCard {
  /** The server's record. */
  raw: ContentRecord
}

interface PostListOptions<Criteria> {
  limit?: number
  criteria?: () => Criteria
  /** What posts are that don't say so themselves. */
  cardType?: () => string
}

/** Posts as cards, which follow the likes, comments and deletions from anywhere in the app. */
export function usePostList<Criteria extends object>(
  fetchRows: (
    query: Criteria & { page: number; limit: number },
  ) => Promise<{ data?: ServerPage<ContentRecord> | null }>,
  { limit, criteria, cardType = () => 'dynamic' }: PostListOptions<Criteria> = {},
) {
  const list = usePagedList(
    async (query: Criteria & { page: number; limit: number }) => {
      const version = sync.beginRequest()
      return sync.applyResult(filterResult(await fetchRows(query)), version)
    },
    {
      limit,
      criteria,
      toItem: (raw: ContentRecord): PostCard => ({ ...toFeedCard(raw, cardType()), raw }),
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
