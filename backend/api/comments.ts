/*
 * Lists, adds, likes and deletes the comments under a post. Each change first finds the member and
 * the post or comment, throws a `Refusal` if a rule forbids it, and only then touches the world.
 * New comments and likes are passed on to the news afterwards.
 */
import { Refusal } from '../refusal'
import { addComment, commentsOn, removeComment, type Comment } from '../world/content'
import { tellComment, tellCommentLike } from '../world/news'
import { changeLike, checkWriter, contentNamed } from './posts'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, pageOf, textOf } from './fields'
import { canDelete, commentRecord } from './records/content'

export function commentsApi(front: Backend): void {
  front.get('/content/comment/list', (c) => {
    const viewer = viewerOf(c)
    const comments = commentsOn(c.var.world, contentNamed(c, c.req.query('content_id')))
    // Only comments without a parent make up the pages, the latest first; `show` hands over the
    // whole list as well, so that a record can find the answers beneath it.
    const first = comments.filter(({ parent_id }) => parent_id === undefined).toReversed()
    const show = (comment: Comment) => commentRecord(c.var.world, viewer, comment, comments)
    // Counted as the post counts them, with the answers under them.
    return answer(c, { ...pageOf(c, first, show), total: comments.length })
  })

  front.post('/content/comment/add', async (c) => {
    const member = memberOf(c)
    const body = await bodyOf(c)
    const text = textOf(body.content)
    const content = contentNamed(c, body.content_id)
    // An empty string or 0 becomes undefined here and means a comment on the post itself.
    const answered = c.var.world.comments.get(body.reply_comment_id || undefined)
    if (!text) throw new Refusal('请输入评论内容')
    // Catches an answered comment that no longer exists as well as one that stands under another
    // post.
    if (body.reply_comment_id && answered?.content_id !== content.id) {
      throw new Refusal('该评论已删除')
    }
    // An answer concerns two writers, of the post and of the comment, and both are checked before
    // anything is stored.
    for (const written of answered ? [content, answered] : [content]) checkWriter(c, written)
    tellComment(c.var.world, addComment(c.var.world, member, content, text, answered))
    return answer(c, null, '评论成功')
  })

  front.post('/content/comment/like/:id', (c) => {
    const member = memberOf(c)
    const comment = commentNamed(c)
    changeLike(c, comment)
    tellCommentLike(c.var.world, member, comment)
    return answer(c)
  })

  front.delete('/content/comment/:id', (c) => {
    const member = memberOf(c)
    const comment = commentNamed(c)
    if (!canDelete(c.var.world, member, comment)) throw new Refusal('不能删除他人的评论')
    removeComment(c.var.world, comment)
    return answer(c, null, '删除成功')
  })
}

function commentNamed(c: Call) {
  const comment = c.var.world.comments.get(c.req.param('id'))
  if (!comment) throw new Refusal('该评论已删除')
  return comment
}
