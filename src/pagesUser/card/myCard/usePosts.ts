import { computed, watch } from 'vue'
import { useActiveVideo } from '@/composables/useActiveVideo'
import { useContentLike } from '@/composables/useContentLike'
import { useListRefresh } from '@/composables/useListRefresh'
import { usePostList, type PostCard } from '@/composables/usePostList'
import { openContentDetail } from '@/services/feed/open'
import { navigation } from '@/services/navigation'
import { circleUserApi } from '@/services/people/api'
import { toText } from '@/services/values/fields'
import { onShow } from '@/shell/pages/page'
import type { CardPage, CardPosts } from './context'
import { usePostVisibility } from './usePostVisibility'

/** What the card's owner has posted. */
export function usePosts(page: CardPage): CardPosts {
  const { state, visits } = page
  const list = usePostList(circleUserApi.userDynamics, {
    criteria: () => ({ user_id: state.ownerId, for_card: 1 as const }),
  })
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
    }, 'dynamic')
  }

  function open(): void {
    if (list.state.loading || (list.state.initialized && !list.error.value)) return
    void list.search()
  }

  /** Answers whether the posts are up to date. */
  async function renew(): Promise<boolean> {
    if (!list.state.initialized) return true
    await list.refresh()
    return !list.error.value
  }

  /** Some posts are the owner's alone, and each viewer likes others. */
  watch(
    () => [state.isOwner, state.viewerId],
    (_, [wasOwner]) => {
      if (!list.state.initialized && !list.state.loading) return
      if (wasOwner) list.clear()
      void list.refresh()
    },
  )
  onShow(renew)
  useListRefresh('circle', renew, ['publishActivity.publish.success', 'home.refresh'])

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
      onShare: ({ raw, data_type }: PostCard) => page.shareContent({ ...raw, data_type }),
    })),
    open,
    publish,
    stopVideo,
  }
}
