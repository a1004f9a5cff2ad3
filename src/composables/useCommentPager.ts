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
    try {
      const last = reset ? Math.max(1, page.value - 1) : page.value
      const pages: PageResult<ContentComment>[] = []
      for (let next = reset ? 1 : last; next <= last; next++) {
        const query = { content_id: content, page: next, limit: 10, sortBy: 'created_at', sortOrder: 'desc' }
        const { data } = await contentApi.comments(query, requestOptions)
        if (!isCurrent()) return
        pages.push(normalizeCommentPage(data, member))
        if (pages.at(-1)!.page >= pages.at(-1)!.lastPage) break
      }
      show(pages, reset)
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
