import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import {
  formatDay,
  formatDuration,
  formatLongDateTime,
  formatRelativeTime,
  formatServerTime,
  formatShortDateTime,
  parseDate,
  relativeTimeText,
} from './dates'

const minute = 60_000
const now = new Date('2024-01-04T12:00:00+08:00')
const ago = (milliseconds: number) => formatServerTime(new Date(now.getTime() - milliseconds))

beforeEach(() => {
  vi.useFakeTimers({ now })
})

afterEach(() => {
  vi.useRealTimers()
})

it.each([
  [now, now.getTime()],
  [1704340800000, 1704340800000],
  [' 1704340800000 ', 1704340800000],
  ['2024-01-04 12:00:00', now.getTime()],
  ['2024/1/4', Date.parse('2024-01-04T00:00:00+08:00')],
  ['2024-01-04T12:00:00', now.getTime()],
  ['2024-01-04T04:00:00.000000Z', now.getTime()],
  ['soon', NaN],
  ['', NaN],
  [null, NaN],
])('parseDate reads %j', (value, expected) => {
  expect(parseDate(value).getTime()).toBe(expected)
})

describe('the two ages of a time', () => {
  it.each([
    [ago(-60 * minute), '刚刚', '刚刚'],
    [ago(minute / 2), '刚刚', '刚刚'],
    [ago(5 * minute), '5分钟前', '5 分钟前'],
    [ago(3.5 * 60 * minute), '3小时前', '3 小时前'],
    [ago(25 * 60 * minute), '1天前', '2024-01-03'],
    [now.getTime() - 5 * minute, '5分钟前', '5 分钟前'],
    ['附近', '附近', '附近'],
    ['', '', ''],
    [null, '', ''],
  ])('%j is %j, and %j in lists', (value, relative, text) => {
    expect(formatRelativeTime(value)).toBe(relative)
    expect(relativeTimeText(value)).toBe(text)
  })
})

it.each([
  [3725, '62:05'],
  ['9.8', '00:09'],
  [0, '00:00'],
  ['', ''],
  [null, ''],
  [-1, ''],
  [Infinity, ''],
  ['long', ''],
])('formatDuration writes %j as %j', (seconds, text) => {
  expect(formatDuration(seconds)).toBe(text)
})

it.each([
  ['2024-03-01 08:05:59', '03-01 08:05'],
  ['2024-03-01T08:05:59', '03-01 08:05'],
  ['2023-12-31 23:59:00', '2023-12-31 23:59'],
  ['soon', ''],
])('formatShortDateTime writes %j as %j', (value, text) => {
  expect(formatShortDateTime(value)).toBe(text)
})

it.each([
  ['2024-03-05 08:07:00', '2024年03月05日 08:07'],
  ['待定', '待定'],
  ['', ''],
  [null, ''],
])('formatLongDateTime writes %j as %j', (value, text) => {
  expect(formatLongDateTime(value)).toBe(text)
})

it.each([
  ['2024-03-05 10:00:00', '2024年3月5日'],
  ['', ''],
  [null, ''],
  ['soon', ''],
])('formatDay shows %j as %j', (value, day) => {
  expect(formatDay(value)).toBe(day)
})
