import { computed, onScopeDispose, ref, watch } from 'vue'
import { useContentSync } from '@/composables/useContentSync'
import { useListRefresh } from '@/composables/useListRefresh'
import { usePagedList, type PagedList } from '@/composables/usePagedList'
import { homeApi } from '@/services/feed/homeApi'
import { contentIdOf, isContent } from '@/services/feed/lists'
import type { ContentRecord } from '@/services/feed/records'
import { currentMemberId } from '@/services/profile/memberId'
import { serverTime } from '@/services/request/serverClock'
import { sharedInSession } from '@/services/sessionGeneration'
import { formatServerTime } from '@/services/values/dates'
import { on } from '@/shell/events'
import { onLoad, onShow } from '@/shell/pages/page'
import { painted } from '@/shell/painted'
import { toFeedItems, type HomeFeedItem } from './feedItems'
import { markHome } from './markHome'

interface HomeFeedQuery {
  /** 1 for posts of certified members only. */
  is_auth: 0 | 1
  is_concern: 0
  sortBy: 'created_at'
  sortOrder: 'desc'
}

export interface HomeFeedTab {
  value: 'all' | 'square'
  label: string
  list: PagedList<HomeFeedItem>
}

/** Milliseconds by which the server may find a post newer than the request for it. */
const margin = 60_000

/** The tabs of the feed. Each keeps its posts and follows what happens to them anywhere in the app. */
export function useHomeFeed() {
  const sync = useContentSync(
    () => tabs.map(({ list }) => list.state.items.flatMap((item) => ('raw' in item ? [item.raw] : []))),
    () => tabs.map(({ list }) => list.state.items),
  )

  async function fetchPosts(query: HomeFeedQuery & { page: number; limit: number }) {
    const version = sync.beginRequest()
    const request_time = formatServerTime(new Date(serverTime() + margin))
    const answer = await homeApi.homeFeed({ ...query, request_time })
    // Reading the answer has filled a frame of a slow phone. At first, the banners are still to be drawn too.
    await painted()
    return sync.applyResult(answer, version)
  }

  function postsOf(is_auth: 0 | 1) {
    return usePagedList<ContentRecord, HomeFeedItem, HomeFeedQuery>(fetchPosts, {
      limit: 20,
      criteria: () => ({ is_auth, is_concern: 0, sortBy: 'created_at', sortOrder: 'desc' }),
      keyOf: ({ id }) => id ?? '',
    })
  }

  const tabs = [
    { value: 'all', label: '全部', list: postsOf(0) },
    { value: 'square', label: '认证广场', list: postsOf(1) },
  ] as const
  const chosen = ref<HomeFeedTab['value']>('all')
  const current = computed(() => tabs.find(({ value }) => value === chosen.value)!)
  /** Those that were looked at. */
  const opened = computed(() =>
    tabs.filter((tab) => tab === current.value || tab.list.state.initialized),
  )

  const load = () => current.value.list.search({ formatter: toFeedItems })

  function switchTab(value: HomeFeedTab['value']): void {
    if (value === chosen.value) return
    markHome('changeTab', `首页切换内容-${value}`)
    chosen.value = value
    const { initialized, loading } = current.value.list.state
    if (!initialized && !loading) void load()
  }

  /** Answers false when it failed; what is shown stays then. */
  const refresh = sharedInSession(async () => {
    const lists = opened.value.map(({ list }) => list)
    await Promise.all(lists.map((list) => list.refresh()))
    return lists.every(({ error }) => !error.value)
  })

  function retry(): void {
    const { list } = current.value
    if (list.error.value && !list.state.initialized) void list.fetchPage()
  }

  function remove(deleted: unknown): void {
    const id = contentIdOf(deleted)
    if (id) tabs.forEach(({ list }) => list.removeItem((item) => isContent(item, id)))
  }

  onLoad(() => void load())
  onShow(retry)
  onScopeDispose(on('app.networkReady', retry))
  onScopeDispose(on('content.deleted', remove))
  onScopeDispose(on('activity.delete', remove))
  useListRefresh('home', refresh, [
    'home.refresh',
    'publishActivity.publish.success',
    'goods.delete.success',
  ])
  /** Each member sees their own likes and contacts in the posts, and a guest none. */
  watch(currentMemberId, refresh)

  return { tabs, current, opened, switchTab, load, refresh }
}
