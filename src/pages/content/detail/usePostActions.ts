import { ref } from 'vue'
import { contentApi } from '@/services/feed/contentApi'
import type { ContentComment } from '@/services/feed/detailComments'
import { feedback } from '@/services/feedback/feedback'
import { leavePage, navigation } from '@/services/navigation'
import type { Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import { usePage } from '@/shell/pages/page'
import { topPage } from '@/shell/pages/stack'
import type { usePost } from './usePost'

type Post = Pick<ReturnType<typeof usePost>, 'detail' | 'comments' | 'load' | 'reload'>

/** Likes and deletes, one at a time; `gate` lets guests sign in first. */
export function usePostActions(id: string, { detail, comments, load, reload }: Post, gate: () => boolean) {
  const page = usePage()
  /** The comment that waits for the server, or "post". */
  const busy = ref<Id>()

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

  /** Lists of posts ask the server what has changed. */
  const announce = () => emit('content.updated', { id })

  /** Authors see who likes their post. */
  function toggleContentLike(): unknown {
    if (!detail.value || busy.value !== undefined || !gate()) return
    if (detail.value.isOwn) return navigation.push('/pagesHome/index/tagList', { id })
    const like = async () => {
      // It may count even where the answer was lost.
      await contentApi.toggleContentLike(id).finally(load)
      announce()
    }
    return run('post', like, '点赞操作失败')
  }

  function toggleCommentLike({ id: commentId, liked }: ContentComment): unknown {
    if (busy.value !== undefined || !gate()) return
    const like = async () => {
      await contentApi.toggleCommentLike(commentId)
      // It may have been read anew meanwhile, with the like or without.
      const comment = comments.comments.value.find((shown) => shown.id === commentId)
      if (comment?.liked !== liked) return
      comment.liked = !liked
      comment.likeCount = Math.max(0, comment.likeCount + (liked ? -1 : 1))
    }
    return run(commentId, like, '评论点赞失败')
  }

  async function deleteComment({ id: commentId }: ContentComment): Promise<void> {
    if (busy.value !== undefined || !gate()) return
    if (!(await feedback.confirm({ title: '删除评论', content: '是否删除评论？' }))) return
    const remove = async () => {
      await contentApi.deleteComment(commentId)
      await reload()
      announce()
      feedback.toast('删除成功')
    }
    await run(commentId, remove, '删除评论失败')
  }

  async function deleteContent(): Promise<void> {
    if (!detail.value?.isOwn || busy.value !== undefined || !gate()) return
    if (!(await feedback.confirm({ title: '删除内容', content: '是否删除？' }))) return
    const { type } = detail.value
    const remove = async () => {
      await contentApi.deleteContent(id, type)
      emit('content.deleted', { id })
      feedback.toast('删除成功')
      // The member may have left it before the server answered.
      if (topPage() === page) await leavePage()
    }
    await run('post', remove, '删除失败')
  }

  return { busy, announce, toggleContentLike, toggleCommentLike, deleteComment, deleteContent }
}
