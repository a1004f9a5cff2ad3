import { feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import type { ApiResult } from '@/services/request/client'
import { store } from '@/store'
import type { PublishTask } from '@/store/modules/publish'
import { findArrived, sendForm } from './arrival'
import {
  deletePublishDraft,
  draftScopeId,
  loadPublishDraft,
  notePublishDraft,
  savePublishDraft,
  type DraftType,
} from './drafts'

export type FormDraft = ReturnType<typeof createFormDraft>

/** The draft of one form: it belongs to the member who opened the form, and to what the form is about. */
export function createFormDraft(type: DraftType, scope: string) {
  const owner = currentMemberId()
  const isOwnerHere = () => currentMemberId() === owner

  function runningTask(): PublishTask | null {
    const { activeTask } = store.state.publish
    const isAlike = activeTask?.type === type && draftScopeId(type, activeTask.draft) === scope
    return isAlike ? activeTask : null
  }

  /** Is being published now and can still fail. This form then begins empty, and leaves the other one's draft alone. */
  const earlierTask = runningTask()
  let isStoredHere = !earlierTask

  /** Forgets the form that waits for a retry, with its failure. */
  function dropRetry(): void {
    if (isOwnerHere() && isStoredHere) store.commit('publish/CLEAR_DRAFT', { type, scope })
  }

  async function forget(): Promise<void> {
    if (isStoredHere) await deletePublishDraft(owner, type, scope)
    dropRetry()
  }

  return {
    isOwnerHere,
    dropRetry,
    /** Sends a new record that was made of the form, which is stored as it is now. */
    async send<R extends object>(draft: unknown, record: R, send: (record: R) => Promise<ApiResult>): Promise<ApiResult> {
      await savePublishDraft(owner, type, scope, draft).catch(() => {})
      return sendForm(type, notePublishDraft(owner, type, scope), () => record, send)
    },

    /** The question whether it has arrived, where it was sent before and nobody knows. If so, it is forgotten here. */
    arrival() {
      const sending = isStoredHere ? notePublishDraft(owner, type, scope).sending : undefined
      if (!sending?.record) return undefined
      return async () => {
        const hasArrived = Boolean(await findArrived(type, sending))
        if (hasArrived) {
          await forget()
          feedback.toast('上次的内容已发布成功')
        }
        return hasArrived
      }
    },

    load: <D>() => (isStoredHere ? loadPublishDraft<D>(owner, type, scope) : null),

    async save<D>(draft: D): Promise<D> {
      if (!isOwnerHere()) throw new Error('登录账号已变更，请重新进入发布页')
      const saved = await savePublishDraft(owner, type, scope, draft)
      dropRetry()
      isStoredHere = true
      return saved
    },

    forget,

    /** The form's content is on its way to the server. */
    isPublishing(): boolean {
      const task = runningTask()
      return task !== null && task !== earlierTask
    },
  }
}
