import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import type { CommentTarget } from '@/components/feed/AppCommentPost.vue'
import { postComment } from '@/services/feed/postComment'
import { feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { isLost, type SendingTime } from '@/services/request/lostAnswer'
import { storage, storageKeys } from '@/services/storage'
import { onHide, onUnload } from '@/shell/pages/page'
import { store } from '@/store'

interface Sheet {
  open: () => unknown
  close: () => void
}

/** Each member has a draft for each comment that they began, which outlives the app's run. */
function draftKey({ content_id, reply_comment_id }: CommentTarget): string {
  const owner = currentMemberId() || 'guest'
  return `${storageKeys.contentCommentDraftPrefix}${owner}:${content_id}:${reply_comment_id || 'root'}`
}

/** Notes beside a draft that it is being sent: the phone can close the app before anybody knows whether it arrived. */
function noteSending(draft: string) {
  const key = `${draft}:sending`
  const begun = storage.get<SendingTime>(key, 0)
  try {
    storage.set(key, begun || Date.now())
  } catch {
    // A full phone still sends it.
  }
  return { begun, forget: () => storage.remove(key) }
}

/** Writes comments in the sheet. `showSent` lets the member see the one that was sent. */
export function useComposer(
  sheet: Readonly<Ref<Sheet | null>>,
  showSent: (comment: CommentTarget) => Promise<unknown>,
) {
  const text = ref('')
  const isOpen = ref(false)
  const isSending = ref(false)
  const target = shallowRef<CommentTarget>({ content_id: '' })
  /** Where the text is kept. It stays that of the member who wrote it. */
  let key = ''

  const placeholder = computed(() => {
    const { reply_comment_id, reply_userName } = target.value
    return reply_comment_id ? `回复${reply_userName ?? ''}: ` : '输入评论...'
  })
  const canSend = computed(() => text.value.trim() !== '' && !isSending.value)

  function open(wanted: CommentTarget): void {
    target.value = wanted
    key = draftKey(wanted)
    text.value = storage.get(key, '')
    isOpen.value = true
    sheet.value?.open()
  }

  function keepDraft(): void {
    if (!isOpen.value || !text.value.trim()) return
    try {
      storage.set(key, text.value)
    } catch (error) {
      feedback.failure(error, '草稿保存失败')
    }
  }

  function hide(): void {
    isOpen.value = false
    sheet.value?.close()
  }

  function close(): void {
    keepDraft()
    if (isOpen.value) hide()
  }

  async function send(): Promise<void> {
    if (!canSend.value) return
    const [sent, draft, comment] = [text.value, key, target.value]
    const { content_id, reply_comment_id } = comment
    const kept = storage.get(draft, '')
    const sending = noteSending(draft)
    isSending.value = true
    try {
      await postComment({ content_id, reply_comment_id, content: sent.trim() }, sending.begun)
    } catch (error) {
      // What became of an earlier try is as unknown as before.
      if (!isLost(error) && !sending.begun) sending.forget()
      return feedback.failure(error, '评论发布失败')
    } finally {
      isSending.value = false
    }
    sending.forget()
    // Meanwhile the member may have begun another one.
    if ([kept, sent].includes(storage.get(draft, ''))) storage.remove(draft)
    if (key === draft && text.value === sent) hide()
    await showSent(comment)
    feedback.toast('评论发布成功')
  }

  onHide(close)
  onUnload(keepDraft)
  // Phones close apps in the background without a word.
  watch(() => store.state.app.backgrounded, keepDraft, { flush: 'sync' })

  return { target, text, isOpen, isSending, placeholder, canSend, open, close, send }
}
