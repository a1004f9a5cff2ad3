/*
 * Checks fitText with a measure that counts code points, so each width is a number of letters,
 * dots included.
 */
import { expect, it } from 'vitest'
import { fitText } from './textFit'

it.each([
  ['阿布都', 3, 1, ['阿布都']],
  ['阿布都热合曼', 5, 1, ['阿布...']],
  ['阿布都热合曼', 4, 2, ['阿布都热', '合曼']],
  ['新疆喀什天山果语农产品', 5, 2, ['新疆喀什天', '山果...']],
  ['👍👍👍👍👍', 4, 1, ['👍...']],
  ['', 5, 1, ['']],
])('fits "%s" into %i letters on %i lines', (text, width, lines, fitted) => {
  expect(fitText(text, width, lines, (part) => [...part].length)).toEqual(fitted)
})
