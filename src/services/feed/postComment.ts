import { currentMemberId } from '@/services/profile/memberId'
import { isMadeSince, sentOnce, type SendingTime } from '@/services/request/lostAnswer'
import { entriesOf, firstPresent, toText, type Id } from '@/services/values/fields'
import { commentPages } from './commentPages'
import { contentApi, type NewComment } from './contentApi'
import { isSameText } from './ownRecords'
import type { CommentRecord } from './records'

interface Comment {
  content_id: Id
  /** The comment that it answers; empty for one on the post itself. */
  reply_comment_id?: Id
  content: string
}

const addComment = sentOnce(contentApi.addComment, findComment)

/** `begun` tells of a try before the app was closed. */
export const postComment = ({ content_id, reply_comment_id = '', content }: Comment, begun?: SendingTime) =>
  addComment({ content_id, reply_comment_id, content, is_reply: reply_comment_id ? 1 : 0 }, begun)

/** Reads the comments, the newest first, as far as the sent one can stand: a reply stands under what it answers. */
async function findComment({ content_id, reply_comment_id, content }: NewComment, began: SendingTime) {
  for await (const { answer, comments } of commentPages(content_id)) {
    const isNew = ({ created_at }: CommentRecord) => isMadeSince(began, answer, created_at)
    const isSent = (own: CommentRecord) =>
      authorOf(own) === currentMemberId() && isSameText(own.content, content) && isNew(own)
    const place = reply_comment_id ? repliesTo(reply_comment_id, comments) : comments
    if (place?.some(isSent)) return answer
    if (reply_comment_id ? place : !comments.every(isNew)) return undefined
  }
  return undefined
}

const authorOf = ({ user_id, user }: CommentRecord) => toText(firstPresent(user_id, user?.id))

/** The replies to whoever wrote the comment with this id, or nothing where it isn't among these. */
function repliesTo(id: Id, comments: CommentRecord[]): CommentRecord[] | undefined {
  for (const comment of comments) {
    const replies = entriesOf(comment.reply_comment)
    const answered = [comment, ...replies].find((one) => toText(one.id) === toText(id))
    if (!answered) continue
    const isToThem = ({ reply_user }: CommentRecord) =>
      toText(firstPresent(reply_user?.id) ?? authorOf(comment)) === authorOf(answered)
    return replies.filter(isToThem)
  }
  return undefined
}
