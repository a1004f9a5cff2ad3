import type { ActivityPublication } from '@/services/publish/activities'
import { keepFilesOf } from '@/services/publish/draftFiles'
import { draftScopeId, type DraftType } from '@/services/publish/drafts'
import { publishErrorMessage } from '@/services/publish/failureText'
import type { GoodsPublication } from '@/services/publish/goods'
import type { PostPublication } from '@/services/publish/posts'
import { retryPageOf, type RetryPage } from '@/services/publish/retry'
import type { ApiResult } from '@/services/request/client'
import type { UploadDiagnostic } from '@/services/upload/diagnostics'
import { deepCopy } from '@/services/values/deepCopy'
import { toText, type Id } from '@/services/values/fields'
import type { AppStore } from '@/store'

export type PublishType = 'dynamic' | 'goods' | 'activity'
export type PublishStage = 'uploading' | 'processing' | 'publishing'

export interface PublishTask {
  type: PublishType
  /** What the form's page needs to restore itself. */
  draft: unknown
}

export type PublishFailure = UploadDiagnostic & { progress: number; publishType: PublishType }

type Publisher<P> = (store: AppStore, publication: P) => Promise<ApiResult>

/**
 * Forms bring these along (`services/publish/publishers`): the app starts without them, and a lost network
 * can't keep them away when a form is sent.
 */
export const publishers = {} as {
  publishPost: Publisher<PostPublication>
  publishActivity: Publisher<ActivityPublication>
  publishGoods: Publisher<GoodsPublication>
}

const idle = () => ({
  isUploading: false,
  /** 0 to 100 */
  progress: 0,
  stage: '' as PublishStage | '',
  activePreview: '',
  failed: false,
  failureReason: '',
  failureDiagnostic: null as PublishFailure | null,
  activeTask: null as PublishTask | null,
  failedTask: null as PublishTask | null,
})

const initialState = () => ({
  ...idle(),
  /** Forms kept for a retry or a return to the form. */
  cacheFormData: { dynamic: null, goods: null, activity: null } as Record<PublishType, unknown>,
})
type PublishState = ReturnType<typeof initialState>

/** Every change of the tasks and forms that are kept here decides which saved files must stay. */
function keepFiles({ activeTask, failedTask, cacheFormData }: PublishState): void {
  keepFilesOf([activeTask, failedTask, cacheFormData])
}

/** What the app publishes in the background, one task at a time. */
export const publish = {
  state: initialState,
  mutations: {
    START_UPLOAD(state: PublishState, { preview, task }: { preview: string; task: PublishTask }) {
      const activeTask = deepCopy(task)
      const activePreview = preview
      Object.assign(state, idle(), { isUploading: true, stage: 'uploading', activePreview, activeTask })
      keepFiles(state)
    },
    /** The same form with saved files, which outlive the app's run. */
    SET_TASK_DRAFT(state: PublishState, draft: unknown) {
      if (state.activeTask) state.activeTask.draft = draft
      keepFiles(state)
    },
    SET_PROGRESS(state: PublishState, progress: number) {
      state.progress = Math.min(100, Math.max(0, Number(progress) || 0))
    },
    SET_STAGE(state: PublishState, stage: PublishStage) {
      state.stage = stage
    },
    FINISH_UPLOAD(state: PublishState) {
      if (state.activeTask) state.cacheFormData[state.activeTask.type] = null
      Object.assign(state, idle())
      keepFiles(state)
    },
    MARK_FAILED(state: PublishState, { error, diagnostic }: { error: unknown; diagnostic?: UploadDiagnostic }) {
      const { activeTask, activePreview, progress, stage } = state
      if (!activeTask) return
      const failureDiagnostic: PublishFailure | null = diagnostic
        ? { ...diagnostic, stage: diagnostic.stage || stage, progress, publishType: activeTask.type }
        : null
      const failureReason = publishErrorMessage(error)
      state.cacheFormData[activeTask.type] = deepCopy(activeTask.draft)
      Object.assign(state, idle(), {
        activePreview,
        failed: true,
        failureReason,
        failureDiagnostic,
        failedTask: activeTask,
      })
      keepFiles(state)
    },

    CACHE_FORM(state: PublishState, { type, data }: { type?: PublishType; data: unknown }) {
      if (!type) return
      state.cacheFormData[type] = deepCopy(data)
      keepFiles(state)
    },
    /** The form has been stored, emptied or published: neither it nor its failure is needed here. */
    CLEAR_DRAFT(state: PublishState, { type, scope = '' }: { type: DraftType; scope?: Id }) {
      const isMeant = (draft: unknown) => draftScopeId(type, draft) === toText(scope)
      if (type !== 'demand' && isMeant(state.cacheFormData[type])) state.cacheFormData[type] = null
      const { failedTask } = state
      if (failedTask?.type === type && isMeant(failedTask.draft)) {
        Object.assign(state, {
          failedTask: null,
          failed: false,
          failureReason: '',
          failureDiagnostic: null,
          activePreview: '',
        })
      }
      keepFiles(state)
    },
    /** Forgets the forms of these types, and the running or failed task if it is one of them. */
    CLEAR_ACCOUNT_DRAFTS(state: PublishState, types: readonly string[]) {
      const isListed = (task: PublishTask | null) => task !== null && types.includes(task.type)
      for (const type of Object.keys(state.cacheFormData) as PublishType[]) {
        if (types.includes(type)) state.cacheFormData[type] = null
      }
      if (isListed(state.activeTask) || isListed(state.failedTask)) Object.assign(state, idle())
      keepFiles(state)
    },
  },
  actions: {
    /**
     * Publishing is refused while a task runs, and only the caller hears of it: pages look at `isUploading`
     * before they leave their form to the background.
     */
    publishDynamic: (store: AppStore, post: PostPublication): Promise<ApiResult> =>
      publishers.publishPost(store, post),
    publishActivity: (store: AppStore, activity: ActivityPublication): Promise<ApiResult> =>
      publishers.publishActivity(store, activity),
    publishGoodsBackground: (store: AppStore, goods: GoodsPublication): Promise<ApiResult> =>
      publishers.publishGoods(store, goods),

    /** The page that opens the failed form again, or null when nothing has failed. */
    async prepareRetry(store: AppStore): Promise<RetryPage | null> {
      const { failedTask } = store.state.publish
      if (!failedTask?.draft) return null
      const { type, draft } = failedTask
      store.commit('publish/CACHE_FORM', { type, data: draft })
      return retryPageOf(failedTask)
    },
  },
}
