import type { ApiResult } from '@/services/request/client'
import { isLost } from '@/services/request/lostAnswer'
import { toPage } from '@/services/request/pages'
import { serverTime } from '@/services/request/serverClock'
import { parseDate } from '@/services/values/dates'
import { entriesOf, fieldsOf } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { ContentRecord } from './records'

/** Milliseconds. An older post was meant to be written twice. */
const recently = 5 * 60_000

/**
 * Whether a post has arrived, when the server's answer to it has not: sent once more, it would stand there twice.
 * Passes the failure on, if it is not among the member's own posts, which `readOwn` reads.
 */
export async function unlessPublished(
  error: unknown,
  post: object,
  readOwn: () => Promise<ApiResult<unknown>>,
): Promise<ApiResult> {
  const answer = isLost(error) ? await readOwn().catch(() => null) : null
  if (!answer || !toPage<ContentRecord>(answer.data).items.some((own) => isSame(own, post))) throw error
  return answer
}

function isSame({ title, content, imgs, created_at }: ContentRecord, post: object): boolean {
  const sent = fieldsOf(post)
  const isRecent = serverTime() - parseDate(created_at).getTime() < recently
  const isAlike = (text: unknown, other: unknown) => htmlToPlainText(text) === htmlToPlainText(other)
  const pictures = (list: unknown) => (Array.isArray(list) ? entriesOf(list).length : 0)
  return (
    isRecent &&
    // Only some kinds of posts have a title.
    (sent.title === undefined || isAlike(title, sent.title)) &&
    isAlike(content, sent.content) &&
    pictures(imgs) === pictures(sent.imgs)
  )
}
