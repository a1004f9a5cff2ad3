import { ref } from 'vue'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentComment } from '@/services/feed/detailComments'
import { unlessGone } from '@/services/feed/lostAnswer'
import { feedback } from '@/services/feedback/feedback'
import type { ModalOptions } from '@/services/feedback/modalQueue'
import { leaveIfOnTop } from '@/services/navigation'
import { noteSession } from '@/services/sessionGeneration'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import type { Post } from './usePost'

interface Deletion {
  question: ModalOptions
  send: () => Promise<unknown>
  failureText: string
  /** Where a page leads that was opened alone, instead of to the home tab. */
  exit?: string
}

/** What one can do about a post and its comments, one thing at a time; `gate` lets guests sign in first. */
export function usePostActions(
  id: string,
  { detail, comments, reload }: Pick<Post, 'detail' | 'comments' | 'reload'>,
  gate: () => boolean,
) {
  const page = usePage()
  /** The comment that waits for the server, or "post". */
  const busy = ref<Id>()
  let isDeleted = false

  async function run(subject: Id, action: () => Promise<unknown>, failureText: string): Promise<void> {
    if (busy.value !== undefined) return
    busy.value = subject
    try {
      await action()
    } catch (error) {
      feedback.failure(error, failureText)
    }
    busy.value = undefined
  }

  const isAllowed = () => busy.value === undefined && gate()

  /** False where the member said no, or has signed out before they answered. */
  async function confirms(question: ModalOptions): Promise<boolean> {
    const isSameMember = noteSession()
    return (await feedback.confirm(question)) && isSameMember()
  }

  /** Lists of posts ask the server what has changed. */
  const announce = () => emit('content.updated', { id })

  async function likePost(like: () => Promise<unknown>, failureText: string): Promise<void> {
    if (!detail.value || !isAllowed()) return
    // It may count even where the answer was lost.
    await run('post', () => like().finally(announce), failureText)
  }

  async function toggleCommentLike({ id: commentId, liked }: ContentComment): Promise<void> {
    if (!isAllowed()) return
    const like = async () => {
      await contentApi.toggleCommentLike(commentId)
      // It may have been read anew meanwhile, with the like or without.
      const comment = comments.comments.value.find((shown) => shown.id === commentId)
      if (comment?.liked !== liked) return
      comment.liked = !liked
      comment.likeCount = Math.max(0, comment.likeCount + (liked ? -1 : 1))
    }
    await run(commentId, like, '评论点赞失败')
  }

  async function deleteComment({ id: commentId }: ContentComment): Promise<void> {
    if (!isAllowed() || !(await confirms({ title: '删除评论', content: '是否删除评论？' }))) return
    const remove = async () => {
      await contentApi.deleteComment(commentId)
      await reload()
      announce()
      feedback.toast('删除成功')
    }
    await run(commentId, remove, '删除评论失败')
  }

  async function deletePost({ question, send, failureText, exit }: Deletion): Promise<void> {
    if (isDeleted || !detail.value?.isOwn || !isAllowed() || !(await confirms(question))) return
    const remove = async () => {
      await send().catch((error) => unlessGone(error, () => contentApi.detail(id)))
      isDeleted = true
      emit('content.deleted', { id })
      feedback.toast('删除成功')
      await leaveIfOnTop(page, exit).catch(() => feedback.toast('已删除，请返回列表'))
    }
    await run('post', remove, failureText)
  }

  return { busy, announce, likePost, toggleCommentLike, deleteComment, deletePost }
}
