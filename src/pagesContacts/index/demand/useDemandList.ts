import { useListRefresh } from '@/composables/useListRefresh'
import { usePostList } from '@/composables/usePostList'
import { normalizeDemand } from '@/services/demands/records'
import type { ContentRecord } from '@/services/feed/records'
import { currentMemberId } from '@/services/profile/memberId'
import type { ServerPage } from '@/services/request/pages'

type Answer = Promise<{ data?: ServerPage<ContentRecord> | null }>

/** Demands as cards, which are read again after one was published, changed or deleted anywhere in the app. */
export function useDemandList<Criteria extends object>(
  fetchRows: (query: Criteria & { page: number; limit: number }) => Answer,
  criteria?: () => Criteria,
) {
  const list = usePostList(fetchRows, {
    criteria,
    toCard: (record) => normalizeDemand(record, currentMemberId()),
  })

  /** Answers whether the list is up to date. */
  async function refresh(): Promise<boolean> {
    await list.refresh()
    return !list.error.value
  }

  useListRefresh('demand', refresh)
  return list
}
