import type { ImMessage } from '@/chat'
import { runningTime } from '@/services/clock'
import { twoDigits } from '@/services/values/dates'

const minute = 60_000
/** Messages this far apart have the time between them. */
const pause = 5 * minute
const weekdays = ['星期日', '星期一', '星期二', '星期三', '星期四', '星期五', '星期六']

type Timed = Pick<ImMessage, 'create_time' | 'client_create_time'>

const timeOf = ({ create_time, client_create_time }: Timed) => create_time ?? client_create_time

/** The time that stands above a message, or nothing where the one before it is close. */
export function timeAbove(message: Timed, previous?: Timed): string {
  const isClose = previous && timeOf(message) - timeOf(previous) < pause
  return isClose ? '' : chatTime(timeOf(message))
}

/** "14:05", "昨天 14:05", "星期三 14:05", "3月5日 14:05" or "2025年3月5日 14:05". */
export function chatTime(time: number, now = runningTime()): string {
  const date = new Date(time)
  const clock = [date.getHours(), date.getMinutes()].map(twoDigits).join(':')
  const days = Math.round((midnight(now) - midnight(time)) / (24 * 60 * minute))
  if (days === 0) return clock
  if (days === 1) return `昨天 ${clock}`
  if (days > 1 && days < 7) return `${weekdays[date.getDay()]} ${clock}`
  const isThisYear = date.getFullYear() === new Date(now).getFullYear()
  const year = isThisYear ? '' : `${date.getFullYear()}年`
  return `${year}${date.getMonth() + 1}月${date.getDate()}日 ${clock}`
}

const midnight = (time: number) => new Date(time).setHours(0, 0, 0, 0)
