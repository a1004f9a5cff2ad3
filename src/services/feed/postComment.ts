import type { Id } from '@/services/values/fields'
import { contentApi } from './contentApi'

interface Comment {
  content_id: Id
  /** The comment that it answers; empty for one on the post itself. */
  reply_comment_id?: Id
  content: string
}

export const postComment = ({ content_id, reply_comment_id = '', content }: Comment) =>
  contentApi.addComment({ content_id, reply_comment_id, content, is_reply: reply_comment_id ? 1 : 0 })
