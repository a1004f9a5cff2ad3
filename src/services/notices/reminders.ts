import { storage } from '@/services/storage'
import { toText } from '@/services/values/fields'
import { flattenNoticeParams, friendNoticeType, type NoticeRecord } from './pushRecords'

export const reminderStorageKey = (userId: unknown) =>
  `notification:subscription-reminders:${encodeURIComponent(toText(userId))}`

/** Whether the member wants to be alerted of what others do; on until it is switched off. */
export function remindersEnabled(userId: unknown): boolean {
  return toText(userId).trim() !== '' && storage.get<unknown>(reminderStorageKey(userId)) !== false
}

const socialTypes: readonly unknown[] = ['add_friend', 'comment', 'commentLike', 'content_like']
const postTypes: readonly unknown[] = ['businesses', 'tribes_news', 'dynamic', 'video']

export function isSocialNotice(notice: NoticeRecord): boolean {
  const { type, push_scenario } = flattenNoticeParams(notice)
  return (
    notice.type === friendNoticeType || socialTypes.includes(type) || isAboutPost(type, notice.type, push_scenario)
  )
}

/** What somebody did with a post, as opposed to the platform's own news. */
export const isAboutPost = (type: unknown, msgType: unknown, scenario: unknown) =>
  scenario === 'social' && [2, 3, 6].includes(Number(msgType)) && postTypes.includes(type)
