import { computed } from 'vue'
import { useActiveVideo } from '@/composables/useActiveVideo'
import { useContentLike } from '@/composables/useContentLike'
import { usePostList, type PostCard } from '@/composables/usePostList'
import { openContentDetail } from '@/services/feed/open'
import { navigation } from '@/services/navigation'
import { circleUserApi } from '@/services/people/api'
import { toText } from '@/services/values/fields'
import { sharedPost } from './cardPost'
import type { CardPage, CardPosts } from './context'
import { usePostVisibility } from './usePostVisibility'
import { useTabList } from './useTabList'

/** What the card's owner has posted. */
export function usePosts(page: CardPage): CardPosts {
  const { state, visits } = page
  const list = usePostList(circleUserApi.userDynamics, {
    criteria: () => ({ user_id: state.ownerId, for_card: 1 as const }),
  })
  const { open } = useTabList(state, list, 'circle', ['publishActivity.publish.success', 'home.refresh'])
  const { activeVideoId, playVideo, stopVideo } = useActiveVideo()
  const gate = (action: () => unknown) => page.signIn.gate(action)
  const { toggleLike } = useContentLike(gate)
  const visibility = usePostVisibility(page, list.refresh)

  function report({ id }: PostCard): void {
    void visits.report('open_dynamic', { ownerUserId: state.ownerId, contentId: id }).catch(() => {})
  }

  function openDetail(post: PostCard): void {
    report(post)
    void openContentDetail(post)
  }

  function play(post: PostCard): void {
    if (!post.id || toText(post.id) === activeVideoId.value) return
    playVideo(post.id)
    report(post)
  }

  function publish(): void {
    page.signIn.gate(() => {
      const query = state.isOwner ? {} : { return_to_my_card: 1 }
      return navigation.push('/pagesHome/index/addDynamic', query)
    })
  }

  return {
    view: computed(() => ({
      list,
      gate,
      isOwner: state.isOwner,
      visibilityBusy: visibility.isBusy.value,
      activeVideoId: activeVideoId.value,
      onPublish: publish,
      onOpenDetail: openDetail,
      onPlayVideo: play,
      onOpenGoods: ({ raw }: PostCard) => raw.user_goods && page.shop.openGoods(raw.user_goods),
      onToggleLike: (post: PostCard) => toggleLike(post),
      onToggleVisibility: visibility.toggle,
      onShare: (post: PostCard) => page.shareContent(sharedPost(post)),
    })),
    open,
    publish,
    stopVideo,
  }
}
