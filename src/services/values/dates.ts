import { runningTime } from '@/services/clock'
import { toText } from './fields'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** The server writes Beijing time and doesn't say so, wherever the phone is. */
const beijing = 8 * hour
const bareTime = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ](\d\d?):(\d\d?)(?::(\d\d?)(?:\.\d+)?)?)?$/

/**
 * Reads a time as the server and older versions of the app write it: milliseconds, as a number or as digits, or a date
 * with or without a time. One that names its own zone keeps it; what can't be read gives an invalid date.
 */
export function parseDate(value: unknown): Date {
  if (value instanceof Date) return value
  if (typeof value === 'number') return new Date(value)
  const text = String(value ?? '').trim()
  if (/^\d+$/.test(text)) return new Date(Number(text))
  const parts = bareTime.exec(text)
  if (!parts) return new Date(text)
  const [year, month, day, hours, minutes, seconds] = parts.slice(1).map((part) => Number(part ?? 0))
  return new Date(Date.UTC(year!, month! - 1, day, hours, minutes, seconds) - beijing)
}

/** "2024-03-01 08:05:09", as the server writes times; now when left out, and empty for no time. */
export function formatServerTime(date = new Date(runningTime())): string {
  const time = date.getTime() + beijing
  return Number.isNaN(time) ? '' : new Date(time).toISOString().slice(0, 19).replace('T', ' ')
}

/** "2024-03-01", the same without the time of day. */
export const formatServerDate = (date?: Date): string => formatServerTime(date).slice(0, 10)

/** The age of a time in its largest whole unit, up to any number of days: "25天前". */
export function formatRelativeTime(value: unknown): string {
  if (value == null || value === '') return ''
  const time = parseDate(value).getTime()
  if (Number.isNaN(time)) return String(value)
  const age = runningTime() - time
  if (age >= day) return `${Math.floor(age / day)}天前`
  if (age >= hour) return `${Math.floor(age / hour)}小时前`
  if (age >= minute) return `${Math.floor(age / minute)}分钟前`
  return '刚刚'
}

/** The age of a time within the last day, and its date from then on: "2024-01-02". */
export function relativeTimeText(value: unknown): string {
  if (!value) return ''
  const text = String(value)
  const time = parseDate(text).getTime()
  if (Number.isNaN(time)) return text
  const age = runningTime() - time
  if (age < minute) return '刚刚'
  if (age < hour) return `${Math.floor(age / minute)} 分钟前`
  if (age < day) return `${Math.floor(age / hour)} 小时前`
  return formatServerDate(new Date(time))
}

/** Seconds as "62:05"; empty for what is no duration. */
export function formatDuration(seconds: unknown): string {
  const total = Math.floor(Number(seconds))
  if (seconds == null || seconds === '' || !Number.isFinite(total) || total < 0) return ''
  return `${twoDigits(total / 60)}:${twoDigits(total % 60)}`
}

/** "03-01 08:05", with the year in front when it is another than this one. */
export function formatShortDateTime(value: unknown): string {
  const text = formatServerTime(parseDate(value))
  const isThisYear = text.slice(0, 4) === formatServerDate().slice(0, 4)
  return text.slice(isThisYear ? 5 : 0, 16)
}

/** "2024-05-01T08:30:00" as "2024-05-01 08:30". */
export function withoutSeconds(time: string | null | undefined): string {
  return toText(time).replace('T', ' ').slice(0, 16)
}

/** "2024年03月01日 08:05"; what can't be read stays as it came. */
export function formatLongDateTime(value: unknown): string {
  const [year, month, day, time] = formatServerTime(parseDate(toText(value))).split(/[- ]/)
  return time ? `${year}年${month}月${day}日 ${time.slice(0, 5)}` : toText(value)
}

/** "2024年3月1日"; empty for what can't be read. */
export function formatDay(value: unknown): string {
  const [year, month, day] = formatServerDate(parseDate(value)).split('-').map(Number)
  return day ? `${year}年${month}月${day}日` : ''
}

/** "2024-03-01" by the phone's clock. */
export function formatLocalDate(date = new Date()): string {
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** "2024-03-01 08:05:09" by the phone's clock. What writes the server's times in other forms also takes it. */
export function formatLocalTime(date = new Date()): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')
  return `${formatLocalDate(date)} ${time}`
}

export function twoDigits(value: number): string {
  return String(Math.floor(value)).padStart(2, '0')
}
