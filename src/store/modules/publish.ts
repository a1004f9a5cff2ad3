import type { ActivityPublication } from '@/services/publish/activities'
import { keepFilesOf } from '@/services/publish/draftFiles'
import type { SentDraft } from '@/services/publish/drafts'
import { publishErrorMessage } from '@/services/publish/failureText'
import type { GoodsPublication } from '@/services/publish/goods'
import type { PostPublication } from '@/services/publish/posts'
import { retryPageOf, type RetryPage } from '@/services/publish/retry'
import type { ApiResult } from '@/services/request/client'
import { deepCopy } from '@/services/values/deepCopy'
import type { AppStore } from '@/store'

export type PublishType = 'dynamic' | 'goods' | 'activity'
export type PublishStage = 'uploading' | 'processing' | 'publishing'

/** Its draft is what the form's page needs to restore itself. */
export type PublishTask = SentDraft<PublishType>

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
  activeTask: null as PublishTask | null,
})

const initialState = () => ({
  ...idle(),
  /** They wait to be sent again or thrown away. The newest is the last. */
  failedTasks: [] as PublishTask[],
})
type PublishState = ReturnType<typeof initialState>

/** Every change of the tasks that are kept here decides which saved files must stay. */
function keepFiles({ activeTask, failedTasks }: PublishState): void {
  keepFilesOf([activeTask, failedTasks])
}

function dropFailed(state: PublishState, isDropped: (task: PublishTask) => boolean): void {
  state.failedTasks = state.failedTasks.filter((task) => !isDropped(task))
  keepFiles(state)
}

/** What the app publishes in the background, one task at a time. */
export const publish = {
  state: initialState,
  mutations: {
    START_UPLOAD(state: PublishState, { preview, task }: { preview: string; task: PublishTask }) {
      const activeTask = deepCopy(task)
      const activePreview = preview
      Object.assign(state, idle(), { isUploading: true, stage: 'uploading', activePreview, activeTask })
      dropFailed(state, ({ place }) => place === task.place)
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
      Object.assign(state, idle())
      keepFiles(state)
    },
    MARK_FAILED(state: PublishState, error: unknown) {
      const { activeTask } = state
      if (!activeTask) return
      const failure = publishErrorMessage(error)
      Object.assign(state, idle(), { failedTasks: [...state.failedTasks, { ...activeTask, failure }] })
      keepFiles(state)
    },
    /** One that failed before all others here. */
    RECALL_FAILED(state: PublishState, task: PublishTask) {
      state.failedTasks = [task, ...state.failedTasks]
      keepFiles(state)
    },
    /** The form has been thrown away or published: its failure isn't needed any more. */
    CLEAR_DRAFT(state: PublishState, place: string) {
      dropFailed(state, (task) => task.place === place)
    },
    /** Forgets the running and the failed tasks of these types. */
    CLEAR_ACCOUNT_DRAFTS(state: PublishState, types: readonly string[]) {
      const { activeTask } = state
      if (activeTask && types.includes(activeTask.type)) Object.assign(state, idle())
      dropFailed(state, ({ type }) => types.includes(type))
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
      const failed = store.state.publish.failedTasks.at(-1)
      return failed ? retryPageOf(failed) : null
    },
  },
}
