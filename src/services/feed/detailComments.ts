/*
 * Converts a server page of comments, or a single comment, for the page of one post. The viewer's
 * id is passed down through every level, since it decides whether a comment or reply counts as
 * liked. Paging details from toPage are kept as they are.
 */
import { nameOf } from '@/services/people/names'
import { toPage, type PageResult, type ServerPage } from '@/services/request/pages'
import { withoutSeconds } from '@/services/values/dates'
import { entriesOf, firstPresent, toNumber, type Id } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import { personOf, type DetailPerson } from './detailParts'
import { isLikedBy, type Likeable } from './reactions'
import type { CommentRecord } from './records'

/** The comments of a post that is shown alone. */

export interface ContentComment extends Likeable {
  id: Id
  user: DetailPerson
  content: string
  createdAt: string
  likeCount: number
  /**
   * Follows can_del alone: 1 or "1" allows it, a missing value does not, even for the viewer's own
   * comment.
   */
  canDelete: boolean
  /** Whom a reply answers. */
  replyUser: { id?: Id | null; name: string } | null
  /**
   * Replies are normalized by the same function, so they have the same shape and may hold replies
   * themselves.
   */
  replies: ContentComment[]
}

export function normalizeCommentPage(
  page: ServerPage<CommentRecord> | null,
  viewerId = '',
): PageResult<ContentComment> {
  const { items, ...place } = toPage<CommentRecord>(page)
  return { ...place, items: items.map((record) => normalizeComment(record, viewerId)) }
}

export function normalizeComment(record: CommentRecord = {}, viewerId = ''): ContentComment {
  const person = record.user ?? {}
  const company = record.company ?? person.company ?? {}
  // Null in the result when the record names nobody. Unlike the rows under a feed card, a reply
  // here does not fall back to the author of its comment.
  const { reply_user: answered } = record
  return {
    id: firstPresent(record.id) ?? '',
    user: {
      ...personOf(record, person),
      companyName: firstPresent(company.company_name) ?? '',
      jobName: firstPresent(company.job_name) ?? '',
    },
    content: htmlToPlainText(record.content),
    createdAt: withoutSeconds(firstPresent(record.created_at, record.time)),
    viewerId,
    liked: toNumber(record.is_user_like) !== 0 || isLikedBy(record.like_data, viewerId),
    likeCount: toNumber(record.like_number),
    canDelete: Number(record.can_del) === 1,
    replyUser: answered ? { id: answered.id, name: nameOf(answered) } : null,
    replies: entriesOf(record.reply_comment).map((reply) => normalizeComment(reply, viewerId)),
  }
}
