import { feedback } from '@/services/feedback/feedback'
import type { ApiResult } from '@/services/request/client'
import { logFields } from '@/services/upload/maskedLog'
import { toText } from '@/services/values/fields'
import { emit } from '@/shell/events'
import type { AppStore } from '@/store'
import type { PublishStage, PublishTask } from '@/store/modules/publish'
import { draftScopeId, notePublishDraft } from './drafts'
import { showPublishFailureDialog } from './failureDialog'
import { publishErrorMessage } from './failureText'

declare module '@/shell/events' {
  interface AppEvents {
    'publishActivity.publish.success': undefined
    'publishActivity.publish.failed': { reason: string }
  }
}

export interface NewTask extends PublishTask {
  /** The member has left the form: failures are told in a dialog, wherever the member is. */
  background: boolean
  /** Picture that stands for the task while it runs. */
  preview: string
}

/** What the work of a task may do; once the task is forgotten, none of it has an effect. */
export interface TaskRun {
  userId: string
  setProgress(percent: number): void
  setStage(stage: PublishStage): void
  /** To be called right before the record is sent; fails when the task has been forgotten. */
  startPublishing(): void
}

type Work = (run: TaskRun) => Promise<ApiResult>

class AlreadyPublishing extends Error {
  constructor() {
    super('已有内容正在发布，请等待发布完成')
  }
}

function memberId({ state }: AppStore): string {
  return toText(state.session.userId || state.user.profile?.id || state.user.center?.id)
}

export async function runPublishTask(
  store: AppStore,
  { type, draft, preview, background }: NewTask,
  work: Work,
): Promise<ApiResult> {
  if (store.state.publish.isUploading) throw new AlreadyPublishing()
  const userId = memberId(store)
  const removeDraft = notePublishDraft(userId, type, draftScopeId(type, draft))
  store.commit('publish/START_UPLOAD', { preview, task: { type, draft } })
  const { activeTask } = store.state.publish
  const isActive = () => store.state.publish.activeTask === activeTask

  function checkActive(): void {
    if (!isActive()) throw new Error('发布任务已结束')
  }

  try {
    const result = await work({
      userId,
      setProgress: (percent) => isActive() && store.commit('publish/SET_PROGRESS', percent),
      setStage: (stage) => isActive() && store.commit('publish/SET_STAGE', stage),
      startPublishing() {
        checkActive()
        store.commit('publish/SET_STAGE', 'publishing')
      },
    })
    if (result.code !== 200) throw new Error(publishErrorMessage(result))
    checkActive()
    store.commit('publish/SET_PROGRESS', 100)
    await removeDraft().catch(() => console.warn('本地发布草稿清理失败'))
    checkActive()
    store.commit('publish/FINISH_UPLOAD')
    return result
  } catch (error) {
    if (isActive()) fail(error)
    throw error
  }

  function fail(error: unknown): void {
    store.commit('publish/MARK_FAILED', error)
    logFields('publish.failure', { ...store.state.publish.failureDiagnostic }, console.error)
    if (background) void showPublishFailureDialog(error, type)
  }
}

/** As `runPublishTask`, and tells the lists of posts and activities how it ended. */
export async function runAnnouncedTask(
  store: AppStore,
  task: NewTask,
  doneText: string,
  work: Work,
): Promise<ApiResult> {
  try {
    const result = await runPublishTask(store, task, work)
    emit('publishActivity.publish.success')
    if (task.background) feedback.toast(doneText)
    return result
  } catch (error) {
    const isRefused = error instanceof AlreadyPublishing
    if (!isRefused) emit('publishActivity.publish.failed', { reason: publishErrorMessage(error) })
    throw error
  }
}
