import { ref, shallowRef } from 'vue'
import { cardApi } from '@/services/card/api'
import { normalizeCardVisit, type CardVisit } from '@/services/card/visits'
import { failureText } from '@/services/feedback/feedback'
import { newestOnly } from '@/services/newestOnly'
import type { CardPage } from './context'

/** One visit with all its steps, in a popup. */
export function useVisitDetail({ state }: CardPage) {
  const isOpen = ref(false)
  const isLoading = ref(false)
  const visit = shallowRef<CardVisit>()
  /** Why its steps are missing. */
  const failure = ref('')
  const begin = newestOnly()

  async function open(listed: CardVisit): Promise<void> {
    if (!state.isOwner || !listed.sessionId) return
    const isNewest = begin()
    const isCurrent = () => isNewest() && !state.isGone
    visit.value = { ...listed, steps: [] }
    isOpen.value = isLoading.value = true
    failure.value = ''
    try {
      const { data } = await cardApi.visitDetail(listed.sessionId)
      if (isCurrent()) visit.value = normalizeCardVisit({ ...listed.record, ...data, steps: data?.steps })
    } catch (error) {
      if (isCurrent()) failure.value = failureText(error, '访问详情加载失败')
    } finally {
      if (isCurrent()) isLoading.value = false
    }
  }

  /** What is shown stays while the popup fades. */
  function close(): void {
    begin()
    isOpen.value = isLoading.value = false
  }

  return { isOpen, isLoading, failure, visit, open, close }
}
