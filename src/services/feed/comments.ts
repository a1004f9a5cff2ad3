import { nameOf } from '@/services/people/names'
import { entriesOf, type Id } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { CommentRecord } from './records'

/** The first comments under a card of the feed. */

export interface CommentPreview {
  id?: Id | null
  userId?: Id | null
  userName: string
  content: string
  /** Whom a reply answers; "" for a comment. */
  replyUserName: string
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
    userName: nameOf(comment.user),
    content: htmlToPlainText(comment.content),
    ...(answered
      ? { replyUserName: nameOf(answered), replyUserId: answered.id }
      : { replyUserName: '' }),
  }
}
