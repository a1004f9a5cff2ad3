import { reactive } from 'vue'
import {
  toContactCard,
  type ContactCardView,
  type ContactMode,
  type ContactRecord,
} from '@/services/contacts/records'
import { feedback } from '@/services/feedback/feedback'
import { toPage } from '@/services/request/pages'

export interface ContactSegmentList {
  items: ContactCardView[]
  /** The page that comes next. */
  page: number
  lastPage: number
  loading: boolean
  loaded: boolean
  /** The last request did not succeed. */
  failed: boolean
}

interface LoadOptions {
  /** Begins with the first page, which takes the place of what is shown. */
  reset?: boolean
  /** Shows nothing until then. */
  clear?: boolean
}

const emptyList = (): ContactSegmentList => ({
  items: [],
  page: 1,
  lastPage: 1,
  loading: false,
  loaded: false,
  failed: false,
})

/** One list for each segment. Only the answer to a segment's newest request counts. */
export function useContactLists(
  fetchPage: (segment: ContactMode, page: number) => Promise<{ data: unknown }>,
  prepare: (items: ContactCardView[]) => unknown,
) {
  const lists = reactive({ nearby: emptyList(), private: emptyList() })
  const generations = { nearby: 0, private: 0 }

  async function loadContacts(
    segment: ContactMode,
    { reset = false, clear = false }: LoadOptions = {},
  ): Promise<void> {
    const list = lists[segment]
    if (!reset && (list.loading || list.page > list.lastPage)) return
    if (clear) Object.assign(list, emptyList())
    if (reset) Object.assign(list, { page: 1, loaded: false })
    const generation = ++generations[segment]
    const isCurrent = () => generation === generations[segment]
    list.loading = true
    list.failed = false
    try {
      const { data } = await fetchPage(segment, list.page)
      if (isCurrent()) takePage(segment, data)
    } catch (error) {
      if (!isCurrent()) return
      list.failed = true
      feedback.failure(error, '人脉数据加载失败')
    }
    if (isCurrent()) list.loading = false
  }

  function takePage(segment: ContactMode, data: unknown): void {
    const list = lists[segment]
    const { items: rows, lastPage } = toPage<ContactRecord>(data)
    const items = rows.map((row) => toContactCard(row, segment))
    list.items = list.page === 1 ? items : withoutRepeats([...list.items, ...items])
    list.lastPage = lastPage
    list.page++
    list.loaded = true
    prepare(items)
  }

  /** What is shown stays until the segment is opened again, which loads it anew. */
  function markOutdated(segment: ContactMode): void {
    generations[segment]++
    Object.assign(lists[segment], { loaded: false, loading: false })
  }

  function dropLists(): void {
    for (const segment of ['nearby', 'private'] as const) {
      generations[segment]++
      Object.assign(lists[segment], emptyList())
    }
  }

  return { lists, loadContacts, markOutdated, dropLists }
}

/** Names a person among others; operated accounts count from 1 like members. */
export const keyOf = ({ userType, id }: ContactCardView) => `${userType}-${id}`

/** Somebody who came closer between two requests is on both pages. */
function withoutRepeats(items: ContactCardView[]): ContactCardView[] {
  return [...new Map(items.map((item) => [keyOf(item), item])).values()]
}
