import { computed, shallowRef } from 'vue'
import { withoutRepeats } from '@/composables/usePagedList'
import { useRecord } from '@/composables/useRecord'
import { achievementApi } from '@/services/medals/api'
import type { Achievement } from '@/services/medals/records'
import { toPage } from '@/services/request/pages'
import type { PageQuery } from '@/shell/pages/types'

/** How many medals come at once after the first. */
const step = 5

/** Enough to hold the medal at that place; all of them when nobody knows its place. */
function firstLimit(index: string | undefined): number {
  if (!index) return 9999
  return Number(index) < 10 ? 10 : Number(index) + step
}

/** The server counts in whole pages: the smallest that begins right after those that are there. */
function pageAfter(count: number): { page: number; limit: number } {
  let limit = step
  while (count % limit) limit++
  return { page: count / limit + 1, limit }
}

/** All medals in the order of the server, more of them when the last one is reached. */
export function useMedalRow({ index, userId }: PageQuery) {
  const read = async (query: { page: number; limit: number }) =>
    toPage<Achievement>((await achievementApi.achievements({ ...query, user_id: userId || undefined })).data)

  const first = useRecord(() => read({ page: 1, limit: firstLimit(index) }))
  const later = shallowRef<Achievement[]>([])
  const medals = computed(() =>
    withoutRepeats([...(first.value.value?.items ?? []), ...later.value], ({ id }) => id ?? ''),
  )
  let isLoading = false

  async function loadMore(): Promise<void> {
    const count = medals.value.length
    if (isLoading || count >= (first.value.value?.total ?? 0)) return
    isLoading = true
    try {
      const { items } = await read(pageAfter(count))
      later.value = [...later.value, ...items.slice(0, step)]
    } catch {
      // The next movement tries again.
    }
    isLoading = false
  }

  return { first, medals, loadMore }
}
