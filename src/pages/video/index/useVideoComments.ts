import { computed, ref, shallowRef, type ComputedRef } from 'vue'
import { useCommentPager } from '@/composables/useCommentPager'
import type { ContentComment } from '@/services/feed/detailComments'
import { postComment } from '@/services/feed/postComment'
import { feedback } from '@/services/feedback/feedback'
import { guestReadableRequest } from '@/services/request/client'
import { emit } from '@/shell/events'
import { store } from '@/store'

interface Surroundings {
  contentId: ComputedRef<string>
  memberId: ComputedRef<string>
  /** Runs the action for a member, and lets a guest sign in first. */
  gate: (action: () => unknown) => unknown
  /** Reads again what the server says of the current video. */
  refresh: () => unknown
}

/** The comments of the video that plays, and the one that is being written. */
export function useVideoComments({ contentId, memberId, gate, refresh }: Surroundings) {
  const pager = useCommentPager({
    contentId,
    currentUserId: memberId,
    requestOptions: guestReadableRequest,
  })
  const isOpen = ref(false)
  const text = ref('')
  const isFocused = ref(false)
  const isPublishing = ref(false)
  /** Tells the field that its text or focus is not the member's own doing. */
  const editorVersion = ref(0)
  const answered = shallowRef<ContentComment>()
  const placeholder = computed(() => (answered.value ? `回复${answered.value.user.name}：` : '说点什么…'))
  const place = () => ({ content_id: contentId.value, reply_comment_id: answered.value?.id ?? '' })

  function setEditor(content: string, focus: boolean): void {
    text.value = content
    isFocused.value = focus
    editorVersion.value++
  }

  /** Each comment that can be answered has a draft of its own. */
  function write(comment?: ContentComment): void {
    answered.value = comment
    setEditor(store.getters['cacheComment/getDraft'](place()), Boolean(comment))
  }

  /** A text that was cleared by mistake is there again the next time. */
  function input(content: string): void {
    text.value = content
    if (content.trim()) void store.dispatch('cacheComment/saveDraft', { ...place(), content })
  }

  function open(): void {
    if (!contentId.value) return
    isOpen.value = true
    write()
    pager.comments.value = []
    pager.page.value = pager.lastPage.value = 1
    void pager.load(true)
  }

  function close(): void {
    isOpen.value = false
    answered.value = undefined
    setEditor('', false)
  }

  async function send(): Promise<void> {
    if (isPublishing.value || !text.value.trim()) return
    const [sent, content] = [place(), text.value]
    isPublishing.value = true
    try {
      await postComment({ ...sent, content })
      finish(sent, content)
    } catch (error) {
      feedback.failure(error, '发布失败')
    }
    isPublishing.value = false
  }

  /** What was changed or begun meanwhile stays. */
  function finish(sent: ReturnType<typeof place>, content: string): void {
    if (store.getters['cacheComment/getDraft'](sent) === content) {
      void store.dispatch('cacheComment/removeDraft', sent)
    }
    emit('content.updated', { id: sent.content_id })
    if (contentId.value !== sent.content_id) return
    void refresh()
    if (isOpen.value) void pager.load(true)
    if (isOpen.value && place().reply_comment_id === sent.reply_comment_id && text.value === content) write()
  }

  return {
    pager,
    isOpen,
    text,
    isFocused,
    isPublishing,
    editorVersion,
    placeholder,
    open,
    close,
    loadMore: () => (pager.error.value ? pager.retry() : pager.load()),
    write,
    input,
    submit: () => gate(send),
  }
}
