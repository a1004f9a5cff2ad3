/*
 * Checks that only values which Number turns into 1 or 2 show the mobile number.
 */
import { expect, it } from 'vitest'
import { normalizeMobileVisibility } from './mobileVisibility'

// Number([1]) is 1, so the list is hidden only because objects are ruled out first.
it.each([
  ['2', 2],
  [true, 1],
  [3, 0],
  ['all', 0],
  [null, 0],
  [[1], 0],
])('normalizeMobileVisibility of %j is %j', (value, visibility) => {
  expect(normalizeMobileVisibility(value)).toBe(visibility)
})
