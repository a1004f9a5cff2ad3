import { newestOnly } from '@/services/newestOnly'
import { reactive, shallowRef, toRaw, type Ref } from 'vue'
import { toPage, type ServerPage } from '@/services/request/pages'
import { reportScopedError } from '@/services/tracking/appMonitor'
import { entriesOf, fieldsOf, type Id } from '@/services/values/fields'

export interface PagedListState<Item> {
  /** The page last asked for. */
  page: number
  lastPage: number
  total: number
  /** Can be changed in place. */
  items: Item[]
  /** "loadmore" while there are more pages, "nomore" when all rows are shown, "nodata" without any. */
  status: 'loading' | 'loadmore' | 'nomore' | 'nodata' | 'error'
  loading: boolean
  initialized: boolean
  /** What the items answer: the next question has a higher number. 0 before anything came. */
  question: number
}

/** What `AppPagedList` draws. */
export interface PagedList<Item> {
  state: PagedListState<Item>
  /** Why the last request failed. */
  error: Readonly<Ref<unknown>>
  keyOf?: (item: Item) => Id
  search: () => Promise<void>
  loadMore: () => Promise<void>
  fetchPage: () => Promise<void>
}

interface ListOptions<Row, Item, Criteria> {
  limit?: number | string
  /** What is looked for. It is sent with every page, as it was when the search began. */
  criteria?: () => Criteria
  /** Makes an item of a row. Rows that give none are left out. */
  toItem?: (row: Row) => Item | null | undefined
  /** Tells items apart, so that one that has moved on to the next page meanwhile is shown once. */
  keyOf?: (item: Item) => Id
}

interface FetchOptions<Row, Item> {
  /** Makes the items of a whole page, where `toItem` is not enough. Later pages keep it. */
  formatter?: (rows: Row[]) => Item[]
}

interface Answer<Row> {
  data?: ServerPage<Row> | Row[] | null
}

const defaultLimit = 10

const emptyState = () => ({
  page: 1,
  lastPage: 1,
  total: 0,
  items: [],
  status: 'loading',
  loading: false,
  initialized: false,
})

/**
 * A list that grows page by page; what is shown stays until newer rows are there. Only the answer to the
 * newest request counts. After a failure `fetchPage` asks for the same again.
 */
export function usePagedList<Row, Item = Row, Criteria extends object = object>(
  fetchRows: (query: Criteria & { page: number; limit: number }) => Promise<Answer<Row>>,
  {
    limit: givenLimit = defaultLimit,
    criteria = () => ({}) as Criteria,
    toItem = (row) => row as unknown as Item,
    keyOf,
  }: ListOptions<Row, Item, Criteria> = {},
) {
  const limit = Number(givenLimit) || defaultLimit
  const state = reactive({ ...emptyState(), question: 0 }) as PagedListState<Item>
  const error = shallowRef<unknown>(null)
  const begin = newestOnly()
  let wanted: Criteria | undefined
  let question = 0
  let format = (rows: Row[]): Item[] => entriesOf(rows.map(toItem))
  /** Items that were removed since the last page came. */
  let removed = 0
  /** The first page of those that could not be read. */
  let failedFrom = Infinity

  function fetchPage(options?: FetchOptions<Row, Item>): Promise<void> {
    return fetchFrom(Math.min(failedFrom, state.page), options)
  }

  /** Reads the pages from that one to the last that was asked for. */
  async function fetchFrom(first: number, { formatter = format }: FetchOptions<Row, Item> = {}): Promise<void> {
    const isNewest = begin()
    const pages = Array.from({ length: state.page - first + 1 }, (_, index) => first + index)
    format = formatter
    state.loading = true
    error.value = null
    failedFrom = Infinity
    try {
      const query = (wanted ??= criteria())
      const answers = await Promise.all(pages.map((page) => fetchRows({ ...query, page, limit })))
      if (!isNewest()) return
      const shown = first === 1 ? 0 : state.items.length
      for (const [index, answer] of answers.entries()) {
        state.page = first + index
        applyResult(answer)
      }
      // Nobody can scroll on to the next page when this one has brought nothing new.
      if (state.status === 'loadmore' && state.items.length === shown) return fetchNext()
    } catch (failure) {
      if (!isNewest()) return
      error.value = failure
      failedFrom = first
      applyFailure()
    }
    state.loading = false
  }

  /** One row that can't be read doesn't keep the others back. */
  function itemsOf(rows: Row[], formatter: typeof format): Item[] {
    function read(some: Row[]): Item[] {
      const items = formatter(some)
      if (keyOf) for (const item of items) keyOf(item)
      return items
    }
    try {
      return read(rows)
    } catch (failure) {
      const readable = rows.flatMap((row) => {
        try {
          return [read([row])]
        } catch (error) {
          reportScopedError(error, 'pagedList.row')
          return []
        }
      })
      if (!readable.length) throw failure
      return readable.flat()
    }
  }

  function applyResult({ data }: Answer<Row>, { formatter = format }: FetchOptions<Row, Item> = {}): void {
    const rows = itemsOf(toPage<Row>(data).items, formatter)
    const items = state.page === 1 ? rows : [...toRaw(state.items), ...rows]
    const { current_page, last_page, total } = fieldsOf(data)
    // A server that always tells the same page would be asked for ever more.
    const page = Math.max(state.page, Number(current_page) || 1)
    state.items = keyOf ? withoutRepeats(items, keyOf) : items
    state.total = Number(total ?? NaN) >= 0 ? Number(total) : state.items.length
    state.lastPage = Number(last_page) > 0 ? Number(last_page) : page
    if (page < state.lastPage) state.status = 'loadmore'
    else state.status = state.items.length ? 'nomore' : 'nodata'
    state.initialized = true
    state.question = question
  }

  function applyFailure(): void {
    state.status = 'error'
  }

  /** What it brings begins at its top. */
  function search(options?: FetchOptions<Row, Item>): Promise<void> {
    question++
    state.page = 1
    removed = 0
    wanted = criteria()
    return fetchPage(options)
  }

  /** Reads again all that is shown, so that members keep their place. */
  function refresh(): Promise<void> {
    removed = 0
    wanted = criteria()
    return fetchFrom(1)
  }

  async function loadMore(options?: FetchOptions<Row, Item>): Promise<void> {
    if (state.loading || state.status !== 'loadmore') return
    state.status = 'loading'
    await fetchNext(options)
  }

  /** What was removed has moved the later rows up, some of them to pages that were read already. */
  function fetchNext(options?: FetchOptions<Row, Item>): Promise<void> {
    state.page += 1 - Math.ceil(removed / limit)
    removed = 0
    return fetchPage(options)
  }

  function removeItem(isRemoved: (item: Item) => boolean): void {
    const kept = state.items.filter((item) => !isRemoved(item))
    const gone = state.items.length - kept.length
    if (!gone) return
    state.items = kept
    state.total -= gone
    // Only a list that knows its items can read a page twice.
    if (keyOf) removed += gone
    if (kept.length || state.loading) return
    if (state.status === 'loadmore') void loadMore()
    else state.status = 'nodata'
  }

  /** Back to the beginning, for another member or another kind of rows. */
  function clear(): void {
    begin()
    question++
    error.value = null
    Object.assign(state, emptyState())
  }

  return {
    state,
    error,
    limit,
    keyOf,
    search,
    refresh,
    loadMore,
    fetchPage,
    removeItem,
    clear,
    applyResult,
    applyFailure,
  }
}

/** Rows move on to the next page while newer ones come in. */
export function withoutRepeats<Item>(items: Item[], keyOf: (item: Item) => Id): Item[] {
  const known = new Set<Id>()
  return items.filter((item) => {
    const key = keyOf(item)
    return !known.has(key) && known.add(key)
  })
}
