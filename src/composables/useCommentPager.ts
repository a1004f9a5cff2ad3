import { computed, ref, type Ref } from 'vue'
import { contentApi } from '@/services/feed/contentApi'
import { normalizeCommentPage, type ContentComment } from '@/services/feed/detailComments'
import { failureText, feedback } from '@/services/feedback/feedback'
import type { CallOptions } from '@/services/request/client'
import type { PageResult } from '@/services/request/pages'
import { withoutRepeats } from './usePagedList'

interface CommentPagerOptions {
  contentId: Readonly<Ref<string>>
  /** The signed-in member's; empty for a guest. */
  currentUserId: Readonly<Ref<string>>
  /** Go with every request. */
  requestOptions?: CallOptions
}

/** Pages that are asked for at once. Browsers send few calls side by side: others of the screen would have to wait. */
const atOnce = 10

/** The comments of one post, page by page. */
export function useCommentPager({ contentId, currentUserId, requestOptions }: CommentPagerOptions) {
  const comments = ref<ContentComment[]>([])
  const error = ref('')
  const loading = ref(false)
  /** The next to load. */
  const page = ref(1)
  const lastPage = ref(1)
  const canLoadMore = computed(() => page.value <= lastPage.value)
  let underWay: Promise<void> | undefined
  let wasReset = false

  /** A reset reads every page anew that has been shown. */
  async function load(reset = false): Promise<void> {
    if (underWay) return reset ? underWay.then(() => load(true)) : underWay
    if (!contentId.value || (!reset && !canLoadMore.value)) return
    loading.value = true
    error.value = ''
    underWay = read(reset)
    await underWay
    underWay = undefined
    loading.value = false
  }

  /** Answers about another post, or for another member, are dropped. */
  async function read(reset: boolean): Promise<void> {
    const [content, member] = [contentId.value, currentUserId.value]
    const isCurrent = () => contentId.value === content && currentUserId.value === member
    const readPage = async (number: number) => {
      const query = { content_id: content, page: number, limit: 10, sortBy: 'created_at', sortOrder: 'desc' }
      return normalizeCommentPage((await contentApi.comments(query, requestOptions)).data, member)
    }
    try {
      const shown = Array.from({ length: Math.max(1, page.value - 1) }, (_, index) => index + 1)
      const wanted = reset ? shown : [page.value]
      const pages: PageResult<ContentComment>[] = []
      while (wanted.length) {
        pages.push(...(await Promise.all(wanted.splice(0, atOnce).map(readPage))))
        if (!isCurrent()) return
      }
      // Pages that were shown can be gone by now.
      const end = pages.findIndex((answer) => answer.page >= answer.lastPage)
      show(end < 0 ? pages : pages.slice(0, end + 1), reset)
    } catch (failure) {
      if (!isCurrent()) return
      error.value = failureText(failure, '评论加载失败')
      wasReset = reset
      feedback.toast(error.value)
    }
  }

  function show(pages: PageResult<ContentComment>[], reset: boolean): void {
    const items = pages.flatMap((answer) => answer.items)
    const newest = pages.at(-1)!
    const kept = reset || newest.page === 1 ? [] : comments.value
    comments.value = withoutRepeats([...kept, ...items], ({ id }) => id)
    page.value = newest.page + 1
    lastPage.value = newest.lastPage
  }

  return { comments, error, loading, page, lastPage, canLoadMore, load, retry: () => load(wasReset) }
}
