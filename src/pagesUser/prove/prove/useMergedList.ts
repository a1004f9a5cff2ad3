import { computed, reactive } from 'vue'
import type { PagedList, PagedListState } from '@/composables/usePagedList'

/** Says most about several lists first: there is more to come as long as one of them has more. */
const statuses = ['loading', 'loadmore', 'error', 'nomore', 'nodata'] as const

/** Several lists as one, with all their items in one order. What failed in some of them is asked for again alone. */
export function useMergedList<Item>(
  lists: readonly PagedList<Item>[],
  order: (one: Item, other: Item) => number,
): PagedList<Item> {
  const states = lists.map(({ state }) => state)
  const isLoading = computed(() => states.some(({ loading }) => loading))
  const all = (run: (list: PagedList<Item>) => Promise<void>) => async () => void (await Promise.all(lists.map(run)))
  const hasFailed = ({ error, state }: PagedList<Item>) => Boolean(error.value) && !state.loading

  return {
    state: reactive({
      page: computed(() => Math.max(...states.map(({ page }) => page))),
      lastPage: computed(() => Math.max(...states.map(({ lastPage }) => lastPage))),
      total: computed(() => states.reduce((sum, { total }) => sum + total, 0)),
      items: computed(() => states.flatMap(({ items }) => items as Item[]).sort(order)),
      status: computed(() => statuses.find((status) => states.some((state) => state.status === status))!),
      loading: isLoading,
      initialized: computed(() => states.some(({ initialized }) => initialized)),
      question: computed(() => Math.max(...states.map(({ question }) => question))),
    }) as PagedListState<Item>,
    error: computed(() => (isLoading.value ? null : (lists.find(hasFailed)?.error.value ?? null))),
    keyOf: lists[0]?.keyOf,
    search: all((list) => list.search()),
    loadMore: all((list) => list.loadMore()),
    fetchPage: all(async (list) => {
      if (hasFailed(list)) await list.fetchPage()
    }),
  }
}
