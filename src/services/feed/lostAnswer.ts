import { circleUserApi } from '@/services/people/api'
import { currentMemberId } from '@/services/profile/memberId'
import type { ApiResult } from '@/services/request/client'
import { ApiError, NetworkError } from '@/services/request/errors'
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
 * Passes the failure on, if the member's newest post is another one.
 */
export async function unlessPublished(error: unknown, post: object): Promise<ApiResult> {
  const isUnclear = error instanceof NetworkError || (error instanceof ApiError && Number(error.code) >= 500)
  const query = { user_id: currentMemberId(), data_type: 'index', page: 1, limit: 1 } as const
  const answer = isUnclear ? await circleUserApi.userDynamics(query).catch(() => null) : null
  const [newest] = toPage<ContentRecord>(answer?.data).items
  if (!answer || !newest || !isSame(newest, post)) throw error
  return answer
}

function isSame({ content, imgs, created_at }: ContentRecord, post: object): boolean {
  const sent = fieldsOf(post)
  const isRecent = serverTime() - parseDate(created_at).getTime() < recently
  const pictures = (list: unknown) => (Array.isArray(list) ? entriesOf(list).length : 0)
  return (
    isRecent && htmlToPlainText(content) === htmlToPlainText(sent.content) && pictures(imgs) === pictures(sent.imgs)
  )
}
