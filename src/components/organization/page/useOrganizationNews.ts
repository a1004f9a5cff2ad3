import { ref, watch } from 'vue'
import { useDeletedContentFilter } from '@/composables/useDeletedContentFilter'
import { usePagedList } from '@/composables/usePagedList'
import { feedback } from '@/services/feedback/feedback'
import type { OrganizationKind } from '@/services/organizations/detail'
import { organizationKinds } from '@/services/organizations/kinds'
import type { OrganizationNewsItem } from '@/services/organizations/news'
import { currentMemberId } from '@/services/profile/memberId'
import { noteSession } from '@/services/sessionGeneration'
import { entriesOf, toText } from '@/services/values/fields'

/** What an organisation writes about itself, and whether the reader may pin it. */
export function useOrganizationNews(kind: OrganizationKind, id: string) {
  const { api, toNews, newsQuery, readManaged } = organizationKinds[kind]
  const canManage = ref(false)
  /** All pages of a list end at one moment: newer posts would move older ones to the next page. */
  let end: Promise<string>

  const { filterResult } = useDeletedContentFilter(
    () => [],
    (deleted) => list.removeItem((item) => toText(item.id) === deleted),
  )
  const list = usePagedList(
    async (query: { page: number; limit: number }) => {
      if (query.page === 1) end = api.systemTime().then(({ data }) => data?.time ?? '')
      return filterResult(await api.news({ ...query, request_time: await end }))
    },
    {
      limit: 20,
      criteria: () => ({
        sortBy: 'is_top',
        sortOrder: 'desc',
        ...newsQuery(id),
        is_recommand: 0,
        is_concern: 0,
      }),
      toItem: toNews,
      keyOf: (item) => item.id,
    },
  )

  async function checkManager(): Promise<void> {
    canManage.value = false
    if (!id || !currentMemberId()) return
    const isSameSession = noteSession()
    const managed = await readManaged().catch(() => [])
    if (isSameSession()) canManage.value = entriesOf(managed).some((own) => toText(own.id) === id)
  }

  /** What is pinned comes first. */
  async function togglePin(item: OrganizationNewsItem): Promise<void> {
    try {
      await feedback.withLoading('', () =>
        api.setNewsTop({ content_id: item.id, is_top: item.isTop ? '0' : '1' }),
      )
    } catch (error) {
      return feedback.failure(error, '设置置顶失败')
    }
    feedback.toast('设置成功')
    await list.refresh()
  }

  watch(currentMemberId, checkManager, { immediate: true })
  return { list, canManage, togglePin }
}
