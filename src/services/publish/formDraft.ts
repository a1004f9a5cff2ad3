import { toText } from '@/services/values/fields'
import { store } from '@/store'
import {
  deletePublishDraft,
  draftScopeId,
  loadPublishDraft,
  savePublishDraft,
  type DraftType,
} from './drafts'

/** Empty for a guest. */
function currentMemberId(): string {
  const { session, user } = store.state
  return session.userId || toText(user.profile?.id)
}

export type FormDraft = ReturnType<typeof createFormDraft>

/** The draft of one form: it belongs to the member who opened the form, and to what the form is about. */
export function createFormDraft(type: DraftType, scope: string) {
  const owner = currentMemberId()
  const isOwnerHere = () => currentMemberId() === owner

  /** Forgets the form that waits for a retry, with its failure. */
  function dropRetry(): void {
    if (isOwnerHere()) store.commit('publish/CLEAR_DRAFT', { type, scope })
  }

  return {
    isOwnerHere,
    dropRetry,
    load: <D>() => loadPublishDraft<D>(owner, type, scope),

    async save<D>(draft: D): Promise<D> {
      if (!isOwnerHere()) throw new Error('登录账号已变更，请重新进入发布页')
      const saved = await savePublishDraft(owner, type, scope, draft)
      dropRetry()
      return saved
    },

    async forget(): Promise<void> {
      await deletePublishDraft(owner, type, scope)
      dropRetry()
    },

    /** The form's content is on its way to the server. */
    isPublishing(): boolean {
      const { isUploading, activeTask } = store.state.publish
      return isUploading && activeTask?.type === type && draftScopeId(type, activeTask.draft) === scope
    },
  }
}
