import { nextTick, ref } from 'vue'
import { useListRefresh } from '@/composables/useListRefresh'
import { usePagedList } from '@/composables/usePagedList'
import { usePostList } from '@/composables/usePostList'
import { goodsApi } from '@/services/goods/api'
import type { GoodsRecord } from '@/services/goods/records'
import { circleUserApi } from '@/services/people/api'
import { usePage } from '@/shell/pages/page'
import type { Circle } from './useCircleProfile'

export type CircleTab = 'index' | 'video' | 'goods'

const limit = 20

/** What the member posts and sells: a list for each tab, which keeps its place. */
export function useCircleLists(circle: Circle, startTab: CircleTab, placeOfTabs: () => number) {
  const page = usePage()
  const tab = ref(startTab)
  const lists = { index: postsOf('index'), video: postsOf('video'), goods: goodsList() }
  /** How far each tab was scrolled, from where the bar of tabs comes to rest. */
  const places: Partial<Record<CircleTab, number>> = {}

  function postsOf(data_type: 'index' | 'video') {
    type Query = { page: number; limit: number }
    const read = (query: Query) =>
      circle.isOfficial
        ? circleUserApi.operateDynamics({ ...query, data_type, operation_user_id: circle.viewedId })
        : circleUserApi.userDynamics({ ...query, data_type, user_id: circle.viewedId })
    return usePostList(read, { limit })
  }

  function goodsList() {
    const read = async (query: { page: number; limit: number }) => {
      if (!circle.targetId) await circle.loadProfile()
      // Without an owner the server would show what everybody sells.
      if (!circle.targetId) throw new Error('用户资料尚未加载完成')
      return goodsApi.list({ ...query, user_id: circle.targetId })
    }
    return usePagedList<GoodsRecord>(read, { limit, keyOf: ({ id }) => id ?? '' })
  }

  /** What is shown stays until newer rows are there. */
  const renew = (list: (typeof lists)[CircleTab]) => (list.state.initialized ? list.refresh() : list.search())

  async function switchTab(next: CircleTab): Promise<void> {
    if (next === tab.value) return
    const list = lists[next]
    const top = page.scroller?.scrollTop ?? 0
    const rest = placeOfTabs()
    places[tab.value] = Math.max(0, top - rest)
    tab.value = next
    if (next !== 'goods' || !list.state.initialized) void renew(list)
    await nextTick()
    // While the head is in view it stays where it is. Screens round where they scroll to.
    if (top > rest - 1) page.scrollTo(rest + (places[next] ?? 0), 'instant')
  }

  /** Answers whether what the member sees is up to date. The other posts are read again when their tab is opened. */
  async function refresh(): Promise<boolean> {
    const seen = new Set([lists[tab.value], ...(lists.goods.state.initialized ? [lists.goods] : [])])
    // The head counts the posts.
    await Promise.all([circle.loadProfile(), ...[...seen].map(renew)])
    return [...seen].every(({ error }) => !error.value)
  }

  useListRefresh('circle', refresh, [
    'publishActivity.publish.success',
    'home.refresh',
    'goods.delete.success',
    'myShop.refresh',
  ])

  return {
    tab,
    lists,
    load: () => renew(lists[tab.value]),
    switchTab,
  }
}
