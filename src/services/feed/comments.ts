import { entriesOf, type Id } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { CommentRecord } from './records'

/** The first comments under a card of the feed. */

export interface CommentPreview {
  id?: Id | null
  userId?: Id | null
  userName?: string | null
  content: string
  /** Whom a reply answers; "" for a comment. */
  replyUserName?: string | null
  replyUserId?: Id | null
}

const previewRows = 3

/** Comments with their replies behind them; without its author, a comment is left out with them. */
export function toCommentRows(comments: CommentRecord['reply_comment']): CommentPreview[] {
  return withAuthor(comments)
    .flatMap((comment) => [
      toRow(comment),
      ...withAuthor(comment.reply_comment).map((reply) => toRow(reply, reply.reply_user ?? comment.user)),
    ])
    .slice(0, previewRows)
}

function withAuthor(comments: CommentRecord['reply_comment']): CommentRecord[] {
  return entriesOf(comments).filter((comment) => comment.user)
}

function toRow(comment: CommentRecord, answered?: CommentRecord['reply_user']): CommentPreview {
  return {
    id: comment.id,
    userId: comment.user?.id,
    userName: comment.user?.name,
    content: htmlToPlainText(comment.content),
    ...(answered
      ? { replyUserName: answered.name, replyUserId: answered.id }
      : { replyUserName: '' }),
  }
}
