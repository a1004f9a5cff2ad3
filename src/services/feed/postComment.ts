import { currentMemberId } from '@/services/profile/memberId'
import { toPage } from '@/services/request/pages'
import { entriesOf, firstPresent, toText, type Id } from '@/services/values/fields'
import { contentApi } from './contentApi'
import { unlessPublished } from './lostAnswer'
import type { CommentRecord } from './records'

interface Comment {
  content_id: Id
  /** The comment that it answers; empty for one on the post itself. */
  reply_comment_id?: Id
  content: string
}

export function postComment({ content_id, reply_comment_id = '', content }: Comment) {
  const comment = { content_id, reply_comment_id, content, is_reply: reply_comment_id ? 1 : 0 } as const
  return contentApi.addComment(comment).catch((error) => unlessPublished(error, comment, () => readOwn(comment)))
}

/** The member's newest comments on the post, or their newest replies. */
async function readOwn({ content_id, is_reply }: { content_id: Id; is_reply: 0 | 1 }) {
  const newest = { content_id, page: 1, limit: 10, sortBy: 'created_at', sortOrder: 'desc' }
  const answer = await contentApi.comments(newest)
  const comments = toPage<CommentRecord>(answer.data).items
  const rows = is_reply ? comments.flatMap(({ reply_comment }) => entriesOf(reply_comment)) : comments
  const isOwn = ({ user_id, user }: CommentRecord) => toText(firstPresent(user_id, user?.id)) === currentMemberId()
  return { ...answer, data: rows.filter(isOwn) }
}
