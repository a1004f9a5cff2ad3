import type { AppStore } from '@/store'

interface CommentPlace {
  content_id: number | string
  /** Missing when the comment is no reply. */
  reply_comment_id?: number | string
}

const initialState = () => ({ drafts: {} as Record<string, string> })
type CacheCommentState = ReturnType<typeof initialState>

const draftKey = ({ content_id, reply_comment_id }: CommentPlace) =>
  `${content_id}_${reply_comment_id || ''}`

/** Unsent comments and replies. */
export const cacheComment = {
  state: initialState,
  getters: {
    getDraft:
      ({ drafts }: CacheCommentState) =>
      (place: CommentPlace) =>
        drafts[draftKey(place)] ?? '',
  },
  mutations: {
    setDraft(state: CacheCommentState, { key, content }: { key: string; content: string }) {
      state.drafts[key] = content
    },
    removeDraft(state: CacheCommentState, key: string) {
      delete state.drafts[key]
    },
    RESET(state: CacheCommentState) {
      Object.assign(state, initialState())
    },
  },
  actions: {
    async saveDraft(
      store: AppStore,
      { content, ...place }: CommentPlace & { content: string },
    ): Promise<void> {
      store.commit('cacheComment/setDraft', { key: draftKey(place), content })
    },
    async removeDraft(store: AppStore, place: CommentPlace): Promise<void> {
      store.commit('cacheComment/removeDraft', draftKey(place))
    },
  },
}
