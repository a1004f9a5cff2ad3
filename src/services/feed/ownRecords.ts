import type { ApiResult } from '@/services/request/client'
import { isMadeSince, type SendingTime } from '@/services/request/lostAnswer'
import { toPage } from '@/services/request/pages'
import { mediaPathOf } from '@/services/media/records'
import { fieldsOf, toText } from '@/services/values/fields'
import { htmlToPlainText } from '@/services/values/texts'
import type { ContentRecord } from './records'

/**
 * Finds a post, a demand or an activity that was sent among the member's own, which `readOwn` reads. Answers what was
 * read, or nothing.
 */
export async function findOwn(
  readOwn: () => Promise<ApiResult<unknown>>,
  sent: object,
  began: SendingTime,
): Promise<ApiResult | undefined> {
  const answer = await readOwn()
  const isSent = (own: ContentRecord) => isMadeSince(began, answer, own.created_at) && isAlike(own, sent)
  return toPage<ContentRecord>(answer.data).items.some(isSent) ? answer : undefined
}

function isAlike({ title, content, imgs, videos, user_goods }: ContentRecord, post: object): boolean {
  const sent = fieldsOf(post)
  return (
    // Only some kinds of posts have a title.
    (sent.title === undefined || isSameText(title, sent.title)) &&
    isSameText(content, sent.content) &&
    fileNames(imgs) === fileNames(sent.imgs) &&
    fileNames(videos) === fileNames(sent.videos) &&
    (!sent.user_goods_id || toText(user_goods?.id) === toText(sent.user_goods_id))
  )
}

export const isSameText = (text: unknown, other: unknown): boolean => htmlToPlainText(text) === htmlToPlainText(other)

/** Each file in the storage has a name of its own, whatever leads to it. */
export const fileNames = (list: unknown): string => (Array.isArray(list) ? list.map(fileName).join() : '')

export const fileName = (file: unknown): string => mediaPathOf(file).replace(/[?#].*|.*\//g, '')
