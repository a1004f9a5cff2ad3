import { ref, type ComputedRef } from 'vue'
import { useUserCardActions } from '@/composables/useUserCardActions'
import { contentApi } from '@/services/feed/contentApi'
import { isOwnView } from '@/services/feed/reactions'
import { setPostLike } from '@/services/feed/setPostLike'
import { authorOfVideo, isOrdinary, renewFeedVideo, type VideoFeedItem } from '@/services/feed/videoItems'
import { feedback } from '@/services/feedback/feedback'
import { relationshipApi } from '@/services/friends/api'
import { openAddFriend } from '@/services/friends/openAddFriend'
import { navigation } from '@/services/navigation'
import { openCertification } from '@/services/profile/certification'
import { currentMemberId } from '@/services/profile/memberId'
import { unlessGone } from '@/services/request/lostAnswer'
import { toText } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { showAwaited } from '@/shell/toast'
import { store } from '@/store'

interface Surroundings {
  current: ComputedRef<VideoFeedItem | undefined>
  items: () => readonly VideoFeedItem[]
  /** Runs the action for a member, and lets a guest sign in first. */
  gate: (action: () => unknown) => unknown
  /** Reads again what the server says of the current video. */
  refresh: () => unknown
}

/** What the buttons beside a video do. */
export function useVideoActions({ current, items, gate, refresh }: Surroundings) {
  const page = usePage()
  const people = useUserCardActions(gate)
  /** A question or a step lies over the videos. */
  const isBusy = ref(false)
  const underWay = new Set<string>()

  /** One at a time of each kind. */
  async function run(kind: string, failure: string, action: () => Promise<unknown>): Promise<void> {
    if (underWay.has(kind)) return
    underWay.add(kind)
    await action().catch((error) => feedback.failure(error, failure))
    underWay.delete(kind)
  }

  /** The heart answers at once, and takes it back when the server refuses. */
  async function toggleLike(item: VideoFeedItem): Promise<void> {
    const { liked, likeCount } = item
    Object.assign(item, { liked: !liked, likeCount: Math.max(0, likeCount + (liked ? -1 : 1)) })
    try {
      await setPostLike(item.id, !liked)
    } catch (error) {
      Object.assign(item, { liked, likeCount })
      // It may count even where the answer was lost.
      void refresh()
      throw error
    }
    emit('content.updated', { id: item.id })
    await refresh()
  }

  function like(item: VideoFeedItem): void {
    const { liked } = item
    const likeOnce = async () => {
      if (!isOwnView(item)) await renew(item)
      if (!item.isOwn) return item.liked === liked ? toggleLike(item) : undefined
      if (topPage() === page) await navigation.push('/pagesHome/index/tagList', { id: item.id })
    }
    gate(() => run('like', '点赞失败', likeOnce))
  }

  /** A guest was not told whether the member likes the video already, or has made it. */
  async function renew(item: VideoFeedItem): Promise<void> {
    const { data } = await showAwaited(contentApi.detail(item.id))
    if (data) renewFeedVideo(item, data, currentMemberId())
  }

  async function followAuthor({ author }: VideoFeedItem): Promise<void> {
    const { id, userType: type } = author
    await relationshipApi.concernOperate({ concern_id: id, type, operate_type: 'add' })
    const isByAuthor = ({ author }: VideoFeedItem) =>
      toText(author.id) === toText(id) && author.userType === type
    items()
      .filter(isByAuthor)
      .forEach((item) => (item.raw.is_concern = 1))
    feedback.toast('关注成功')
  }

  async function contactAuthor({ author, raw }: VideoFeedItem): Promise<void> {
    if (Number(raw.is_friends) === 1) await people.handleSayHi(author)
    else await openAddFriend({ userId: author.id, userType: author.userType })
  }

  async function openAuthor({ raw }: VideoFeedItem): Promise<void> {
    const { userId: id, ...author } = authorOfVideo(raw)
    await people.handleViewUser({ id, ...author })
  }

  /** The videos wait meanwhile. */
  async function interrupt(failure: string, action: () => Promise<unknown>): Promise<void> {
    isBusy.value = true
    await run('interruption', failure, action)
    isBusy.value = false
  }

  async function publishVideo(): Promise<void> {
    await feedback.withLoading('', () => store.dispatch('certification/load'))
    if (topPage() !== page) return
    if (store.getters['certification/approved']) {
      return navigation.push('/pagesHome/index/addDynamic', { mediaType: 'video' })
    }
    const isWanted = await feedback.confirm({
      title: '认证提醒',
      content: '请先完成身份认证后发布视频',
      confirmText: '去认证',
    })
    if (isWanted) await openCertification()
  }

  async function removeVideo({ id, type }: VideoFeedItem): Promise<void> {
    const isWanted = await feedback.confirm({
      title: '删除视频',
      content: '是否删除当前视频？',
      confirmColor: 'var(--danger)',
    })
    if (!isWanted) return
    await feedback.withLoading('', () =>
      contentApi.deleteContent(id, type).catch((error) => unlessGone(error, () => contentApi.detail(id))),
    )
    emit('content.deleted', { id })
  }

  const withCurrent = (action: (item: VideoFeedItem) => unknown) => () =>
    current.value && action(current.value)

  return {
    isBusy,
    like: withCurrent(like),
    likeOnly: withCurrent((item) => !item.liked && !item.isOwn && isOrdinary(item) && like(item)),
    follow: withCurrent((item) => gate(() => run('follow', '关注失败', () => followAuthor(item)))),
    contact: withCurrent((item) =>
      gate(() => run('contact', '获取好友信息失败，请重试', () => contactAuthor(item))),
    ),
    author: withCurrent(openAuthor),
    publish: () => gate(() => interrupt('认证信息加载失败', publishVideo)),
    remove: withCurrent((item) => gate(() => interrupt('删除失败', () => removeVideo(item)))),
  }
}
