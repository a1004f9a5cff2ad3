import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { dateWheel } from './dateWheel'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 9, 8, 5) })
})
afterEach(() => {
  vi.useRealTimers()
})

it.each<[string, Parameters<typeof dateWheel>, string]>([
  ['the given date', ['2024-02-29'], '2024-02-29'],
  ['a date with a time', ['2024-02-29 18:00:00'], '2024-02-29'],
  ['today', [''], '2026-05-09'],
  ['the last day of a shorter month', ['2026-02-31'], '2026-02-28'],
  ['the earliest that is allowed', ['', '2026-06-20'], '2026-06-20'],
  ['the latest that is allowed', ['', '', '2026-04-07'], '2026-04-07'],
  ['the day next to the limit', ['2026-06-01', '2026-06-20 10:00:00'], '2026-06-20'],
])('stands at %s', (_, question, text) => {
  expect(dateWheel(...question).text).toBe(text)
})

it('offers what lies between the limits', () => {
  const { columns } = dateWheel('2026-02-10', '2026-02-09', '2027-03-04')
  expect(columns.map((column) => `${column[0]?.text} … ${column.at(-1)?.text}`)).toEqual([
    '2026年 … 2027年',
    '2月 … 12月',
    '9日 … 28日',
  ])
  expect(dateWheel('', '2026-06-02', '2026-06-01').columns[2]).toEqual([])
})
