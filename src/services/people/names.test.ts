/*
 * Checks that blank names and names made only of text direction marks count as missing, and that
 * nameOf then uses its default.
 */
import { expect, it } from 'vitest'
import { givenNameOf, nameOf } from './names'

it.each([
  [[{ name: '林悦', nickname: '小林' }], '林悦'],
  [[{ name: ' ', nickname: '小林' }], '小林'],
  [[null, {}, { name: '林悦' }], '林悦'],
  [[{ name: '\u202e\u2066\u2069 ' }], ''],
  [[{ name: '\u202e悦林\u202c' }], '悦林'],
  [[undefined], ''],
])('the name in %j is "%s"', (records, name) => {
  expect(givenNameOf(...records)).toBe(name)
  expect(nameOf(...records)).toBe(name || 'Tavlo用户')
})
