import type { CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { cardToShareRecord } from '@/components/feed/post/shareRecord'
import { useActivityActions } from '@/composables/useActivityActions'
import { useContentLike } from '@/composables/useContentLike'
import { useUserCardActions } from '@/composables/useUserCardActions'
import type { FeedCard, FeedGoods } from '@/services/feed/cards'
import type { CommentPreview } from '@/services/feed/comments'
import { openActivityDetail, openContentDetail } from '@/services/feed/open'
import type { ContentRecord } from '@/services/feed/records'
import { videoHandoff } from '@/services/feed/videoHandoff'
import type { StripVideo } from '@/services/feed/videoStrip'
import { openGoodsConsult } from '@/services/goods/consult'
import { navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'
import type { HomeFeedItem } from './feedItems'
import { markHome } from './markHome'

interface Page {
  /** Runs the action for a member, and lets a guest sign in first. */
  gate: (action: () => unknown) => unknown
  /** What the feed shows. */
  shown: () => HomeFeedItem[]
  playVideo: (id: Id) => void
  stopVideo: () => void
  /** The member does more than read now. */
  begin: () => void
  openComposer: (target: CommentTarget) => unknown
  openShareSheet: (record: ContentRecord) => unknown
}

export type PostEvents = ReturnType<typeof usePostActions>['events']

/** What happens when a card of the feed tells of a tap: a handler for each of the card's events. */
export function usePostActions(page: Page) {
  const { gate } = page
  const { toggleLike } = useContentLike(gate)
  const activity = useActivityActions(gate)
  const person = useUserCardActions(gate, () =>
    page.shown().filter((item) => item.kind === 'content'),
  )

  async function openDetail(item: Pick<FeedCard, 'id' | 'type'>): Promise<void> {
    markHome('clickDetail', `首页点击${item.type || 'dynamic'}内容详情`)
    await openContentDetail(item)
  }

  function comment({ item, comment }: { item: FeedCard; comment?: CommentPreview }): void {
    page.begin()
    markHome('commentActivity.open', '首页动态点击评论')
    gate(() =>
      page.openComposer({
        content_id: item.id ?? '',
        reply_comment_id: comment?.id ?? '',
        reply_userName: comment?.userName ?? '',
      }),
    )
  }

  function share(item: FeedCard): void {
    page.begin()
    markHome('share.open', '首页动态点击分享')
    page.openShareSheet(cardToShareRecord(item))
  }

  async function openVideo(video: StripVideo): Promise<void> {
    if (video.id == null) return
    page.stopVideo()
    videoHandoff.put(video.raw ?? video)
    markHome('clickRecommendVideo', '首页点击推荐视频')
    await navigation.push('/pages/video/index', { id: video.id })
  }

  const events = {
    playVideo(id: Id): void {
      markHome('playVideo', '首页播放动态视频')
      page.playVideo(id)
    },
    openDetail,
    openActivityDetail,
    activityAction: activity.handleActivityAction,
    activityParticipants: activity.handleActivityParticipants,
    like: (item: FeedCard) => toggleLike(item),
    comment,
    share,
    addCollect: person.handleAddCollect,
    viewCard: person.handleViewCard,
    sayHi: person.handleSayHi,
    viewUser: person.handleViewUser,
    openGoods: ({ id }: FeedGoods) => gate(() => navigation.push('/pagesGoods/goodsDetail', { id })),
    goodsConsult(goods: FeedGoods): unknown {
      markHome('handleGoodsConsult', '首页商品咨询')
      return gate(() => openGoodsConsult(goods, { fromFeedCard: true }))
    },
  }

  return { events, openVideo }
}
