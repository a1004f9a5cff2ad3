import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { timeWheel } from './timeWheel'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 4, 9, 8, 5) })
})
afterEach(() => {
  vi.useRealTimers()
})

it.each<[string, Parameters<typeof timeWheel>, string]>([
  ['the given date', ['date', '2024-02-29'], '2024-02-29'],
  ['a date with a time', ['date', '2024-02-29 18:00:00'], '2024-02-29'],
  ['today', ['date', ''], '2026-05-09'],
  ['now', ['time', ''], '08:05'],
  ['the last day of a shorter month', ['date', '2026-02-31'], '2026-02-28'],
  ['the earliest that is allowed', ['date', '', '2026-06-20'], '2026-06-20'],
  ['the latest that is allowed', ['date', '', '', '2026-04-07'], '2026-04-07'],
  ['the day next to the limit', ['date', '2026-06-01', '2026-06-20 10:00:00'], '2026-06-20'],
])('stands at %s', (_, question, text) => {
  expect(timeWheel(...question).text).toBe(text)
})

it('offers what lies between the limits', () => {
  const texts = (...question: Parameters<typeof timeWheel>) =>
    timeWheel(...question).columns.map((column) => `${column[0]?.text} … ${column.at(-1)?.text}`)
  expect(texts('date', '2026-02-10', '2026-02-09', '2027-03-04')).toEqual([
    '2026年 … 2027年',
    '2月 … 12月',
    '9日 … 28日',
  ])
  expect(texts('time', '18:00', '09:30', '18:15')).toEqual(['9时 … 18时', '0分 … 15分'])
  expect(timeWheel('date', '', '2026-06-02', '2026-06-01').columns[2]).toEqual([])
})
