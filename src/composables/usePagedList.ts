import { reactive, shallowRef } from 'vue'
import { toPage } from '@/services/request/pages'
import { fieldsOf } from '@/services/values/fields'

export interface PagedListState<Item> {
  /** The page last asked for. */
  page: number
  lastPage: number
  total: number
  items: Item[]
  /** "loadmore" while there are more pages, "nomore" when all rows are shown, "nodata" without any. */
  status: 'loading' | 'loadmore' | 'nomore' | 'nodata' | 'error'
  loading: boolean
  initialized: boolean
}

export interface ListOptions {
  limit?: number | string
  /** A failure shows as "error" and holds the list until it is tried again. */
  retryable?: boolean
}

interface FetchOptions<Row, Item> {
  /** Makes the items out of the rows of one answer. */
  formatter?: (rows: Row[]) => Item[]
}

const defaultLimit = 10

interface Answer {
  data: unknown
}

/** A list that grows page by page. Only the answer to the newest request counts. */
export function usePagedList<Row, Item = Row>(
  fetchRows: (query: { page: number; limit: number }) => Promise<Answer>,
  { limit: givenLimit = defaultLimit, retryable = false }: ListOptions = {},
) {
  const limit = Number(givenLimit) || defaultLimit
  const state = reactive({
    page: 1,
    lastPage: 1,
    total: 0,
    items: [],
    status: 'loading',
    loading: false,
    initialized: false,
  }) as PagedListState<Item>
  const error = shallowRef<unknown>(null)
  let newest = 0

  async function fetchPage(options?: FetchOptions<Row, Item>): Promise<void> {
    const request = ++newest
    const isOvertaken = () => request !== newest
    state.loading = true
    error.value = null
    try {
      const result = await fetchRows({ page: state.page, limit })
      if (!isOvertaken()) applyResult(result, options)
    } catch (failure) {
      if (isOvertaken()) return
      error.value = failure
      applyFailure()
    }
    if (!isOvertaken()) state.loading = false
  }

  function applyResult(
    { data }: Answer,
    { formatter = asTheyAre }: FetchOptions<Row, Item> = {},
  ): void {
    const rows = formatter(toPage<Row>(data).items)
    const answer = fieldsOf(data)
    const page = Number(answer.current_page) || state.page
    const lastPage = Number(answer.last_page)
    const total = Number(answer.total ?? NaN)
    state.items = state.page === 1 ? rows : [...state.items, ...rows]
    state.total = total >= 0 ? total : state.items.length
    state.lastPage = lastPage > 0 ? lastPage : page
    state.status = statusAfter(page)
    state.initialized = true
  }

  function statusAfter(page: number): PagedListState<Item>['status'] {
    if (!state.items.length) return 'nodata'
    return page < state.lastPage ? 'loadmore' : 'nomore'
  }

  /** The page stays where it was, so that `fetchPage` asks for it again. */
  function applyFailure(): void {
    if (retryable) state.status = 'error'
    else state.status = state.items.length ? 'nomore' : 'nodata'
  }

  function search(options?: FetchOptions<Row, Item>): Promise<void> {
    state.page = 1
    return fetchPage(options)
  }

  async function loadMore(options?: FetchOptions<Row, Item>): Promise<void> {
    const isHeld = state.loading || (retryable && error.value !== null)
    if (isHeld || state.status === 'nomore' || state.status === 'nodata') return
    state.status = 'loading'
    state.page++
    await fetchPage(options)
  }

  function removeItem(isRemoved: (item: Item) => boolean): void {
    const kept = state.items.filter((item) => !isRemoved(item))
    if (kept.length === state.items.length) return
    state.items = kept
    if (!kept.length) state.status = 'nodata'
  }

  return { state, error, limit, search, loadMore, fetchPage, removeItem, applyResult, applyFailure }
}

/** Without a formatter the rows are the items. */
function asTheyAre<Row, Item>(rows: Row[]): Item[] {
  return rows as unknown as Item[]
}
