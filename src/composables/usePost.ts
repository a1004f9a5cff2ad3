import { computed, ref, shallowRef, watch } from 'vue'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentDetail } from '@/services/feed/detail'
import { contentIdOf } from '@/services/feed/lists'
import type { ContentRecord } from '@/services/feed/records'
import { failureText, feedback } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { currentMemberId } from '@/services/profile/memberId'
import { guestReadableRequest } from '@/services/request/client'
import { isGone } from '@/services/request/lostAnswer'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import { useCommentPager } from './useCommentPager'
import { useRefreshOnEvents } from './useRefreshOnEvents'

interface PostKind<Detail> {
  /** What members call it. */
  name: string
  toDetail: (record: ContentRecord, viewerId: string) => Detail
}

/** One post with its comments. Guests can read it too. */
export function usePost<Detail extends ContentDetail>(id: string, { name, toDetail }: PostKind<Detail>) {
  const page = usePage()
  const detail = shallowRef<Detail>()
  /** Why there is nothing to show. */
  const error = ref('')
  const memberId = computed(currentMemberId)
  const begin = newestOnly()
  const comments = useCommentPager({
    contentId: ref(id),
    currentUserId: memberId,
    requestOptions: guestReadableRequest,
  })

  /** Answers with the post as its viewer sees it, if it could be read. */
  async function load(): Promise<Detail | undefined> {
    const isNewest = begin()
    error.value = ''
    try {
      if (!id) throw new Error(`缺少${name}参数`)
      const { data } = await contentApi.detail(id, guestReadableRequest)
      const read = toDetail(data ?? {}, memberId.value)
      if (isNewest()) detail.value = read
      return read
    } catch (failure) {
      if (!isNewest()) return undefined
      if (isGone(failure)) {
        // Its author has deleted it: the list that led here must not go on showing it.
        emit('content.deleted', { id })
        detail.value = undefined
      }
      if (detail.value) feedback.failure(failure, `${name}加载失败`)
      else error.value = failureText(failure, `${name}加载失败`)
      return undefined
    }
  }

  const reload = () => Promise.all([load(), comments.load(true)])
  /** What a member may do with it, and whether they like it, is theirs alone. */
  watch(memberId, reload)

  let isTelling = false
  /** Tells all that show the post what has changed on this page. */
  function announce(): void {
    isTelling = true
    emit('content.updated', { id })
    isTelling = false
  }

  // It can be open on two pages, of which a push has opened the upper one.
  useRefreshOnEvents('content.updated', reload, {
    accept: (post) => !isTelling && contentIdOf(post) === id,
    refreshWhenVisible: true,
  })
  useRefreshOnEvents('content.deleted', load, {
    accept: (post) => topPage() !== page && contentIdOf(post) === id,
  })

  return { detail, error, comments, load, reload, announce }
}

export type Post = ReturnType<typeof usePost>
