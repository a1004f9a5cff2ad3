/*
 * Checks that rpx lengths become calc() expressions, 750 of them the page's width, while file
 * names and #8rpx stay as they are.
 */
import { expect, it } from 'vitest'
import { rpxToCss } from './rpx'

it.each([
  ['8rpx', 'calc(8 * var(--rpx))'],
  ['750rpx', 'calc(1 * var(--page-width))'],
  ['0 -8rpx .5rpx', '0 calc(-8 * var(--rpx)) calc(.5 * var(--rpx))'],
  ['calc(100% - (8rpx))', 'calc(100% - (calc(8 * var(--rpx))))'],
  ['url(a-8rpx.png) #8rpx', 'url(a-8rpx.png) #8rpx'],
])('turns %s into lengths that a browser knows', (value, css) => {
  expect(rpxToCss(value)).toBe(css)
})
