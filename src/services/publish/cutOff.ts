import { currentMemberId } from '@/services/profile/memberId'
import { isAnnounced } from '@/shell/tabs'
import { store } from '@/store'
import { loadPublishDraft, publishDraftKey, sentDrafts } from './drafts'

/** What had failed or was on its way when the app ended can be sent again, unless the server has it. */
export async function recallFailed(): Promise<void> {
  const memberId = currentMemberId()
  for (const task of sentDrafts(memberId, ['dynamic', 'goods', 'activity'])) {
    const { type, place, failure = '应用在发布完成前已关闭' } = task
    // Another tab may still be at it.
    if (await isAnnounced(place)) continue
    // Loaded only now, as hardly anybody needs it.
    const { createFormDraft } = await import('./formDraft')
    // It waits until the server can tell.
    const hasArrived = await createFormDraft(type, '', task).arrival()?.().catch(() => true)
    const { activeTask, failedTasks } = store.state.publish
    const isKnown = [activeTask, ...failedTasks].some((known) => known?.place === place)
    const isWanted = currentMemberId() === memberId && loadPublishDraft(memberId, type, place)
    if (!hasArrived && !isKnown && isWanted) store.commit('publish/RECALL_FAILED', { ...task, failure })
  }
}

/** What another tab has sent or thrown away waits here no longer: it would be published twice. */
export function dropFailedElsewhere(removedKey: string): void {
  const memberId = currentMemberId()
  const { failedTasks } = store.state.publish
  const dropped = failedTasks.find(({ type, place }) => publishDraftKey(memberId, type, place) === removedKey)
  if (dropped) store.commit('publish/CLEAR_DRAFT', dropped.place)
}
