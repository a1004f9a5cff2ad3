/*
 * Checks that texts are cut by UTF-16 units without splitting a visible sign: 😀 takes two, so it
 * goes whole.
 */
import { expect, it } from 'vitest'
import { cutText, shortened } from './signs'

it.each([
  ['你好', 3, '你好'],
  ['你好吗', 2, '你好'],
  ['好😀', 2, '好'],
  ['好😀吗', 3, '好😀'],
  ['好👨‍👩‍👧', 6, '好'],
  ['好🇨🇳', 3, '好'],
  ['', 3, ''],
])('cuts "%s" after %d characters to "%s"', (text, longest, beginning) => {
  expect(cutText(text, longest)).toBe(beginning)
})

// The ellipsis comes on top of the limit: two characters kept make three.
it.each([
  ['你好吗', 3, '你好吗'],
  ['你好吗', 2, '你好…'],
])('shortens "%s" to %d characters as "%s"', (text, longest, hint) => {
  expect(shortened(text, longest)).toBe(hint)
})
