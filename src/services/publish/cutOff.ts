import { currentMemberId } from '@/services/profile/memberId'
import { isAnnounced } from '@/shell/tabs'
import { store } from '@/store'
import { draftScopeId, lastSentDraft } from './drafts'

/** What was on its way when the app ended can be sent again like anything that failed, unless the server has it. */
export async function recallCutOff(): Promise<void> {
  const isPublishing = () => store.state.publish.isUploading
  const sent = lastSentDraft(currentMemberId(), ['dynamic', 'goods', 'activity'])
  // Another tab may still be at it.
  if (!sent || isPublishing() || (await isAnnounced('publish'))) return
  const { type } = sent
  // Loaded only now, as hardly anybody needs it.
  const { createFormDraft } = await import('./formDraft')
  const form = createFormDraft(type, draftScopeId(type, sent.draft))
  const hasArrived = await form.arrival()?.()
  const draft = form.load()
  if (hasArrived || !draft || !form.isOwnerHere() || isPublishing()) return
  store.commit('publish/START_UPLOAD', { preview: '', task: { type, draft } })
  store.commit('publish/MARK_FAILED', { error: new Error('应用在发布完成前已关闭') })
}
