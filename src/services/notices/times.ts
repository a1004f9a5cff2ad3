import { runningTime } from '@/services/clock'
import { formatRelativeTime, parseDate } from '@/services/values/dates'

const day = 24 * 60 * 60_000

/** The age of a notice in its largest whole unit: "3个月前". Empty for what is no time. */
export function relativeNoticeTime(value: unknown): string {
  const days = Math.floor((runningTime() - parseDate(value).getTime()) / day)
  if (Number.isNaN(days)) return ''
  const months = Math.floor(days / 30)
  if (months >= 12) return `${Math.floor(months / 12)}年前`
  return months >= 1 ? `${months}个月前` : formatRelativeTime(value)
}
