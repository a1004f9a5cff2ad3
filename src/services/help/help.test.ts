/*
 * Checks that servicePhoneIn reads a bare number or a record, skips empty fields and answers ""
 * for none.
 */
import { expect, it } from 'vitest'
import { servicePhoneIn } from './api'

it.each([
  [' 020-83331234 ', '020-83331234'],
  [4008001234, '4008001234'],
  [{ tel: '', phone: 4008001234 }, '4008001234'],
  [{ mobile: '13800200001' }, '13800200001'],
  [{}, ''],
  [null, ''],
])('finds the number of the customer service in %j', (data, number) => {
  expect(servicePhoneIn(data)).toBe(number)
})
