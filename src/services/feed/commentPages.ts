import { toPage } from '@/services/request/pages'
import { entriesOf, toText, type Id } from '@/services/values/fields'
import { contentApi } from './contentApi'
import type { CommentRecord } from './records'

/** All comments of a post, the newest first, with the answers that they came in. */
export async function* commentPages(content_id: Id) {
  for (let page = 1, isLast = false; !isLast; page++) {
    const query = { content_id, page, limit: 100, sortBy: 'created_at', sortOrder: 'desc' }
    const answer = await contentApi.comments(query)
    const { items: comments, lastPage } = toPage<CommentRecord>(answer.data)
    isLast = page >= lastPage
    yield { answer, comments }
  }
}

/** A comment or a reply as the server has it now; nothing when it is gone. */
export async function readComment(content_id: Id, id: Id): Promise<CommentRecord | undefined> {
  for await (const { comments } of commentPages(content_id)) {
    const all = comments.flatMap((comment) => [comment, ...entriesOf(comment.reply_comment)])
    const found = all.find((comment) => toText(comment.id) === toText(id))
    if (found) return found
  }
  return undefined
}
