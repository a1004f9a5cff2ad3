import { onScopeDispose, ref, toRaw } from 'vue'
import { withoutRepeats } from '@/composables/usePagedList'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentRecord } from '@/services/feed/records'
import { videoApi } from '@/services/feed/videoApi'
import { normalizeFeedVideo, type VideoFeedItem } from '@/services/feed/videoItems'
import type { VideoListType } from '@/services/feed/videoSurface'
import { failureText } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import { guestReadableRequest } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import { formatServerTime } from '@/services/values/dates'
import { entriesOf, toNumber, toText } from '@/services/values/fields'

const limit = 10
/** So many videos before the end, the next page is asked for. */
const reserve = 3

/** The list that one swipes through, and the place in it. `memberId` gives "" for a guest. */
export function useVideoFeed(memberId: () => string) {
  const type = ref<VideoListType>(2)
  const items = ref<VideoFeedItem[]>([])
  const index = ref(0)
  const loading = ref(false)
  const error = ref('')
  const hasMore = ref(true)
  const begin = newestOnly()
  let isCurrent = begin()
  let page = 1
  let origin = { request_time: '', no_show_id: '' }
  let underWay: Promise<void> | undefined

  onScopeDispose(begin)

  function append(rows: ContentRecord[]): void {
    const added = rows.flatMap((row) => normalizeFeedVideo(row, memberId()) ?? [])
    items.value = withoutRepeats([...toRaw(items.value), ...added], ({ id }) => toText(id))
  }

  /** Callers share the page that is on its way. One that failed is asked for again by the next call. */
  async function loadMore(): Promise<void> {
    if (hasMore.value) await (underWay ??= read(isCurrent))
  }

  async function read(isWanted: () => boolean): Promise<void> {
    loading.value = true
    error.value = ''
    const first = items.value.length ? undefined : appendAlone(origin.no_show_id, isWanted)
    try {
      const { data } = await videoApi.list({ page, limit, type: type.value, ...origin })
      await first
      if (!isWanted()) return
      append(entriesOf(data?.data))
      hasMore.value = isMoreAfter(page, data ?? {})
      page++
    } catch (failure) {
      if (!isWanted()) return
      error.value = failureText(failure, '视频加载失败，请重试')
    }
    underWay = undefined
    loading.value = false
  }

  /** Begins with one video, which comes with its record or is asked for together with the list's first page. */
  async function start(id: string, record?: ContentRecord | null): Promise<void> {
    origin = { request_time: formatServerTime(), no_show_id: id }
    if (record) append([record])
    await loadMore()
  }

  /** One that is gone by now leaves its place to the list, which comes without it. */
  async function appendAlone(id: string, isWanted: () => boolean): Promise<void> {
    if (!id) return
    const answer = await contentApi.detail(id, guestReadableRequest).catch(() => undefined)
    if (isWanted() && answer?.data) append([answer.data])
  }

  async function switchType(wanted: VideoListType): Promise<void> {
    if (wanted === type.value) return
    isCurrent = begin()
    underWay = undefined
    page = 1
    origin = { request_time: formatServerTime(), no_show_id: '' }
    loading.value = hasMore.value = true
    error.value = ''
    index.value = 0
    items.value = []
    type.value = wanted
    await loadMore()
  }

  function select(place: number): void {
    if (!items.value[place]) return
    index.value = place
    if (place >= items.value.length - reserve) void loadMore()
  }

  /** Whatever stands behind it takes its place. */
  function remove(id: string): void {
    const place = items.value.findIndex((item) => toText(item.id) === id)
    if (place < 0) return
    items.value = toRaw(items.value).filter((_, other) => other !== place)
    if (place < index.value || index.value === items.value.length) index.value = Math.max(0, index.value - 1)
    if (index.value >= items.value.length - reserve) void loadMore()
  }

  return { type, items, index, loading, error, hasMore, start, loadMore, switchType, select, remove }
}

/** Some lists tell their last page, some only how many videos they have, and some neither. */
function isMoreAfter(page: number, { last_page, total, data }: ServerPage<ContentRecord>): boolean {
  if (last_page != null) return page < toNumber(last_page)
  if (total != null) return page * limit < toNumber(total)
  return data?.length === limit
}
