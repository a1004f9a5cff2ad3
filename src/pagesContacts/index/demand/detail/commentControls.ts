import type { CommentControls } from '@/components/feed/post/CommentList.vue'
import { tracked } from '@/services/tracking/tracked'

type Actions = Pick<CommentControls, 'write' | 'loadMore'> & Required<CommentControls['comment']>

const opener = { name: 'openCommentUser' }
const composer = { name: 'openComment' }

export function commentControls(actions: Actions): CommentControls {
  const { write, openUser, openAnswered, like, reply, remove, loadMore } = actions
  return {
    ...tracked({ write: [7, '说点什么吧', '打开评论', write, composer] }),
    loadMore,
    comment: tracked({
      openUser: [8, '评论头部控件', '打开评论用户', openUser, opener],
      like: [9, '评论点赞控件', '切换评论点赞', like, { name: 'toggleCommentLike' }],
      reply: [10, '回复', '打开评论', reply, composer],
      remove: [11, '删除', '执行删除操作', remove, { name: 'inline11' }],
    }),
    reply: tracked({
      openUser: [12, '评论头部控件', '打开评论用户', openUser, opener],
      openAnswered: [13, '评论控件', '打开评论用户', openAnswered, opener],
      reply: [14, '回复', '打开评论', reply, composer],
      remove: [15, '删除', '执行删除操作', remove, { name: 'inline15' }],
    }),
  }
}
