import { computed, ref, watch } from 'vue'
import { usePagedList } from '@/composables/usePagedList'
import { cardApi } from '@/services/card/api'
import { createVisitReader, normalizeCardVisit, normalizeVisitStats } from '@/services/card/visits'
import { feedback } from '@/services/feedback/feedback'
import { appMonitor } from '@/services/tracking/appMonitor'
import { onShow } from '@/shell/pages/page'
import type { CardClues, CardPage } from './context'
import { useVisitDetail } from './useVisitDetail'
import { useVisitNotice } from './useVisitNotice'

/** Who has looked at the card, which only its owner learns. */
export function useClues(page: CardPage): CardClues {
  const { state } = page
  const detail = useVisitDetail(page)
  const notice = useVisitNotice(page)
  const stats = ref(normalizeVisitStats(undefined))
  const readVisits = createVisitReader(cardApi.visitList)
  const list = usePagedList(
    (query) => {
      if (query.page === 1) void loadStats()
      return readVisits(query)
    },
    { toItem: normalizeCardVisit, keyOf: ({ sessionId }) => sessionId },
  )

  async function loadStats(): Promise<void> {
    try {
      stats.value = normalizeVisitStats((await cardApi.visitStats()).data)
    } catch (error) {
      if (!state.isGone) feedback.failure(error, '来访统计加载失败')
    }
  }

  function open(): void {
    if (!state.isOwner) return
    notice.loadStatus('clue-tab').catch((error) => {
      appMonitor.reportError(error, { module: 'myCard', operation: 'loadVisitNotifyStatus' })
    })
    if (!list.state.loading && !list.state.initialized) void list.search()
  }

  function openIfActive(): void {
    if (state.activeTab === 'clue') open()
  }

  onShow(openIfActive)
  /** A guest may turn out to be the owner. */
  watch(() => state.isOwner, openIfActive)

  return {
    view: computed(() => ({
      list,
      ...stats.value,
      isOwner: state.isOwner,
      notifyEnabled: notice.status.isOn,
      notifyLoading: notice.isBusy.value,
      onOpenNotify: notice.open,
      onCancelNotify: () => notice.change(false),
      onOpenDetail: detail.open,
      onCreateCard: () => page.covers.generate(),
    })),
    detail,
    notice,
    open,
  }
}
