import type { CommentControls } from '@/components/feed/post/CommentList.vue'
import { tracked } from '@/services/tracking/tracked'

type Actions = Pick<CommentControls, 'write' | 'loadMore'> & Required<Omit<CommentControls['comment'], 'openAnswered'>>

const opener = { name: 'openCommentUser' }
const composer = { name: 'openComposer' }
const remover = { name: 'deleteComment' }

export function commentControls({ write, openUser, like, reply, remove, loadMore }: Actions): CommentControls {
  return {
    ...tracked({
      write: [8, '说点什么吧', '打开评论输入框', write, composer],
      loadMore: [16, '加载更多评论', '加载页面数据', loadMore, { name: 'loadComments' }],
    }),
    comment: tracked({
      openUser: [9, '评论选项控件', '打开评论用户', openUser, opener],
      like: [10, '评论选项点赞控件', '切换评论点赞', like, { name: 'toggleCommentLike' }],
      reply: [11, '回复', '打开评论输入框', reply, composer],
      remove: [12, '删除', '删除评论', remove, remover],
    }),
    reply: tracked({
      openUser: [13, '评论选项控件', '打开评论用户', openUser, opener],
      reply: [14, '回复', '打开评论输入框', reply, composer],
      remove: [15, '删除', '删除评论', remove, remover],
    }),
  }
}
