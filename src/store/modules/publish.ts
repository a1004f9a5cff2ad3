export type PublishType = 'dynamic' | 'goods' | 'activity'

export interface PublishTask {
  type: PublishType
  /** What the form's page needs to restore itself. */
  draft: unknown
}

const idle = () => ({
  isUploading: false,
  /** 0 to 100 */
  progress: 0,
  stage: '' as '' | 'uploading' | 'processing' | 'publishing',
  activePreview: '',
  failed: false,
  failureReason: '',
  failureDiagnostic: null as Record<string, unknown> | null,
  activeTask: null as PublishTask | null,
  failedTask: null as PublishTask | null,
})

const initialState = () => ({
  ...idle(),
  /** Forms kept for a retry or a return to the form. */
  cacheFormData: { dynamic: null, goods: null, activity: null } as Record<PublishType, unknown>,
})
type PublishState = ReturnType<typeof initialState>

export const publish = {
  state: initialState,
  mutations: {
    /** Forgets the forms of these types, and the running or failed task if it is one of them. */
    CLEAR_ACCOUNT_DRAFTS(state: PublishState, types: readonly string[]) {
      const isListed = (task: PublishTask | null) => task !== null && types.includes(task.type)
      for (const type of Object.keys(state.cacheFormData) as PublishType[]) {
        if (types.includes(type)) state.cacheFormData[type] = null
      }
      if (isListed(state.activeTask) || isListed(state.failedTask)) Object.assign(state, idle())
    },
  },
}
