/*
 * Checks that a given group alone decides the label, and that the type counts only without one.
 */
import { expect, it } from 'vitest'
import { findKeywordType } from './keywordTypes'

it.each([
  [{ group: 'company', type: 'name_user' }, '公司'],
  [{ group: '', type: 'school_high' }, '教育'],
  [{ type: 'region_address' }, '公司'],
  [{ group: '公司', type: 'name_company' }, undefined],
  [{}, undefined],
])('%j was found in %s', (row, label) => {
  expect(findKeywordType(row)?.label).toBe(label)
})
