import { useActivityActions } from '@/composables/useActivityActions'
import { useContentLike } from '@/composables/useContentLike'
import { useUserCardActions } from '@/composables/useUserCardActions'
import type { FeedCard, FeedGoods } from '@/services/feed/cards'
import type { CommentPreview } from '@/services/feed/comments'
import { openActivityDetail, openContentDetail } from '@/services/feed/open'
import type { ContentRecord } from '@/services/feed/records'
import { openGoodsConsult } from '@/services/goods/consult'
import { navigation } from '@/services/navigation'
import type { CommentTarget } from './AppCommentPost.vue'
import { cardToShareRecord } from './post/shareRecord'

interface PostPage {
  /** Runs the action for a member, and lets a guest sign in first. */
  gate: (action: () => unknown) => unknown
  /** All cards that the page shows. */
  shown: Parameters<typeof useUserCardActions>[1]
  openComposer: (target: CommentTarget) => unknown
  openShareSheet: (record: ContentRecord) => unknown
  /** Milliseconds between two likes. */
  likePause?: number
}

/** What happens when the card of a post tells of a tap: a handler for each of its events, but for the videos'. */
export function usePostEvents({ gate, shown, openComposer, openShareSheet, likePause }: PostPage) {
  const { toggleLike } = useContentLike(gate, likePause)
  const activity = useActivityActions(gate)
  const person = useUserCardActions(gate, shown)

  return {
    openDetail: (item: Pick<FeedCard, 'id' | 'type'>) => openContentDetail(item),
    openActivityDetail,
    activityAction: activity.handleActivityAction,
    activityParticipants: activity.handleActivityParticipants,
    like: (item: FeedCard) => toggleLike(item),
    comment: ({ item, comment }: { item: FeedCard; comment?: CommentPreview }) =>
      gate(() =>
        openComposer({
          content_id: item.id ?? '',
          reply_comment_id: comment?.id ?? '',
          reply_userName: comment?.userName ?? '',
        }),
      ),
    share: (item: FeedCard) => openShareSheet(cardToShareRecord(item)),
    addCollect: person.handleAddCollect,
    viewCard: person.handleViewCard,
    sayHi: person.handleSayHi,
    viewUser: person.handleViewUser,
    openGoods: ({ id }: FeedGoods) => gate(() => navigation.push('/pagesGoods/goodsDetail', { id })),
    goodsConsult: (goods: FeedGoods) => gate(() => openGoodsConsult(goods, { fromFeedCard: true })),
  }
}
