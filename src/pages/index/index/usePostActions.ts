import type { CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { usePostEvents } from '@/components/feed/usePostEvents'
import type { FeedCard, FeedGoods } from '@/services/feed/cards'
import type { ContentRecord } from '@/services/feed/records'
import { videoHandoff } from '@/services/feed/videoHandoff'
import type { StripVideo } from '@/services/feed/videoStrip'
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

/** What the feed does when a card tells of a tap, which it records. */
export function usePostActions(page: Page) {
  const cards = usePostEvents({
    ...page,
    shown: () => page.shown().filter((item) => item.kind === 'content'),
  })

  async function openVideo(video: StripVideo): Promise<void> {
    if (video.id == null) return
    page.stopVideo()
    videoHandoff.put(video.raw ?? video)
    markHome('clickRecommendVideo', '首页点击推荐视频')
    await navigation.push('/pages/video/index', { id: video.id })
  }

  const events = {
    ...cards,
    playVideo(id: Id): void {
      markHome('playVideo', '首页播放动态视频')
      page.playVideo(id)
    },
    openDetail(item: Parameters<typeof cards.openDetail>[0]): unknown {
      markHome('clickDetail', `首页点击${item.type || 'dynamic'}内容详情`)
      return cards.openDetail(item)
    },
    comment(target: Parameters<typeof cards.comment>[0]): unknown {
      page.begin()
      markHome('commentActivity.open', '首页动态点击评论')
      return cards.comment(target)
    },
    share(item: FeedCard): unknown {
      page.begin()
      markHome('share.open', '首页动态点击分享')
      return cards.share(item)
    },
    goodsConsult(goods: FeedGoods): unknown {
      markHome('handleGoodsConsult', '首页商品咨询')
      return cards.goodsConsult(goods)
    },
  }

  return { events, openVideo }
}
