import { ref } from 'vue'
import { readComment } from '@/services/feed/commentPages'
import { contentApi } from '@/services/feed/contentApi'
import { normalizeComment, type ContentComment } from '@/services/feed/detailComments'
import { feedback } from '@/services/feedback/feedback'
import { currentMemberId } from '@/services/profile/memberId'
import { unlessDone } from '@/services/request/lostAnswer'
import type { Id } from '@/services/values/fields'
import type { Post } from './usePost'
import { confirms, usePostDeletion, type Deletion } from './usePostDeletion'

/** What one can do about a post and its comments, one thing at a time; `gate` lets guests sign in first. */
export function usePostActions(
  id: string,
  { detail, comments, reload, announce }: Pick<Post, 'detail' | 'comments' | 'reload' | 'announce'>,
  gate: () => boolean,
) {
  /** The comment that waits for the server, or "post". */
  const busy = ref<Id>()
  const remove = usePostDeletion(id, (task, failureText) => run('post', task, failureText))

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

  async function likePost(like: () => Promise<unknown>, failureText: string): Promise<void> {
    if (!detail.value || !isAllowed()) return
    // It may count even where the answer was lost.
    await run('post', () => like().finally(announce), failureText)
  }

  async function toggleCommentLike({ id: commentId, liked }: ContentComment): Promise<void> {
    if (!isAllowed()) return
    const isDone = async () => {
      const comment = await readComment(id, commentId)
      return comment !== undefined && normalizeComment(comment, currentMemberId()).liked !== liked
    }
    const like = async () => {
      await contentApi.toggleCommentLike(commentId).catch((error) => unlessDone(error, isDone))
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
      const isGone = async () => !(await readComment(id, commentId))
      await contentApi.deleteComment(commentId).catch((error) => unlessDone(error, isGone))
      await reload()
      announce()
      feedback.toast('删除成功')
    }
    await run(commentId, remove, '删除评论失败')
  }

  async function deletePost(deletion: Deletion): Promise<void> {
    if (detail.value?.isOwn && isAllowed()) await remove(deletion)
  }

  return { busy, announce, likePost, toggleCommentLike, deleteComment, deletePost }
}
