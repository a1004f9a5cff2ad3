/*
 * Checks the wording of ages from the future to past a year, and of values that are no time.
 */
import { expect, it } from 'vitest'
import { relativeNoticeTime } from './times'

const minutes = 60_000
const days = 24 * 60 * minutes

// Months count 30 days: 359 days give 11, 400 give 13 and therefore one year.
it.each([
  [-5 * minutes, '刚刚'],
  [59 * minutes, '59分钟前'],
  [29 * days, '29天前'],
  [45 * days, '1个月前'],
  [359 * days, '11个月前'],
  [400 * days, '1年前'],
])('calls a notice that is %i ms old %s', (age, text) => {
  expect(relativeNoticeTime(Date.now() - age - 1)).toBe(text)
})

it.each([[''], [null], ['昨天']])('calls %j nothing', (value) => {
  expect(relativeNoticeTime(value)).toBe('')
})
