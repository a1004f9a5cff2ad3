import { toText } from './fields'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** Safari reads "2024/01/02 08:00:00" as local time, but not the form with hyphens. */
function parseLocalText(text: string): Date {
  return new Date(text.replaceAll('-', '/'))
}

/**
 * Reads a time as the server and older versions of the app write it: milliseconds, as a number
 * or as digits, or a local date and time. What can't be read gives an invalid date.
 */
export function parseDate(value: unknown): Date {
  if (value instanceof Date) return value
  if (typeof value === 'number') return new Date(value)
  const text = String(value ?? '').trim()
  return /^\d+$/.test(text) ? new Date(Number(text)) : parseLocalText(text)
}

/** The same of a time that can also have come in the ISO form, with its "T". */
export function parseServerTime(value: unknown): Date {
  const isIso = typeof value === 'string' && value.includes('T')
  return isIso ? new Date(value) : parseDate(value)
}

/** The age of a time in its largest whole unit, up to any number of days: "25天前". */
export function formatRelativeTime(value: unknown): string {
  if (value == null || value === '') return ''
  const time = parseDate(value).getTime()
  if (Number.isNaN(time)) return String(value)
  const age = Date.now() - time
  if (age >= day) return `${Math.floor(age / day)}天前`
  if (age >= hour) return `${Math.floor(age / hour)}小时前`
  if (age >= minute) return `${Math.floor(age / minute)}分钟前`
  return '刚刚'
}

/** The age of a time within the last day, and its date from then on: "2024-01-02". */
export function relativeTimeText(value: unknown): string {
  if (!value) return ''
  const text = String(value)
  const time = parseLocalText(text).getTime()
  if (Number.isNaN(time)) return text
  const age = Date.now() - time
  if (age < minute) return '刚刚'
  if (age < hour) return `${Math.floor(age / minute)} 分钟前`
  if (age < day) return `${Math.floor(age / hour)} 小时前`
  return text.slice(0, 10)
}

/** Seconds as "62:05"; empty for what is no duration. */
export function formatDuration(seconds: unknown): string {
  const total = Math.floor(Number(seconds))
  if (seconds == null || seconds === '' || !Number.isFinite(total) || total < 0) return ''
  return `${twoDigits(total / 60)}:${twoDigits(total % 60)}`
}

/** "03-01 08:05", with the year in front when it is another than this one. */
export function formatShortDateTime(value: unknown): string {
  const date = parseServerTime(value)
  if (Number.isNaN(date.getTime())) return ''
  const isThisYear = date.getFullYear() === new Date().getFullYear()
  const day = formatLocalDate(date).slice(isThisYear ? 5 : 0)
  return `${day} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

/** "2024年03月01日 08:05"; what can't be read stays as it came. */
export function formatLongDateTime(value: unknown): string {
  const date = parseLocalText(toText(value))
  if (Number.isNaN(date.getTime())) return toText(value)
  const day = `${date.getFullYear()}年${twoDigits(date.getMonth() + 1)}月${twoDigits(date.getDate())}日`
  return `${day} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`
}

/** "2024年3月1日"; empty for what can't be read. */
export function formatDay(value: unknown): string {
  const date = parseDate(value)
  if (Number.isNaN(date.getTime())) return ''
  return `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`
}

/** "2024-03-01" by the phone's clock. */
export function formatLocalDate(date = new Date()): string {
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-')
}

/** "2024-03-01 08:05:09" by the phone's clock, as the server reads times. */
export function formatLocalTime(date = new Date()): string {
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')
  return `${formatLocalDate(date)} ${time}`
}

export function twoDigits(value: number): string {
  return String(Math.floor(value)).padStart(2, '0')
}
