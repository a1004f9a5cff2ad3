import { expect, it } from 'vitest'
import { deductionOf, isFree } from './deduction'

it.each([
  ['0.00', true],
  ['0', true],
  [0, true],
  ['', false],
  ['0.01', false],
])('takes the price %j for free: %s', (price, expected) => {
  expect(isFree(price)).toBe(expected)
})

it.each([
  ['all that the activity allows', 1, 20, 500, 10, { points: 200, yuan: 20 }],
  ['all that the member has', 1, '20', 50, 10, { points: 50, yuan: 5 }],
  ['decimals', 1, 4.35, 9999, 100, { points: 435, yuan: 4.35 }],
  ['many points for one yuan', 1, 0.07, 9999, 100, { points: 7, yuan: 0.07 }],
  ['no rate', 1, 20, 500, 0, { points: 20, yuan: 0 }],
  ['an empty balance', 1, 20, 0, 10, { points: 0, yuan: 0 }],
  ['a debt', 1, 20, -5, 10, { points: 0, yuan: 0 }],
  ['an activity that takes no points', 0, 20, 500, 10, { points: 0, yuan: 0 }],
])('deducts for %s', (_, is_deductible, deductible_amount, balance, rate, expected) => {
  expect(deductionOf({ is_deductible, deductible_amount }, balance, rate)).toEqual(expected)
})
