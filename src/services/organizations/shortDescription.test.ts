/*
 * Checks where long descriptions are cut and how lines are joined, with a wide letter counting as
 * two and a narrow one as one.
 */
import { expect, it } from 'vitest'
import { shortDescription } from './shortDescription'

const [wide, narrow] = ['会', 'a']

// With the limit 97, 48 wide letters take 96 and a 49th would reach 98, so it is left out.
it.each([
  ['up to 50 wide letters stay', wide.repeat(50), 97, wide.repeat(50)],
  ['one more is cut where half a letter would follow', wide.repeat(50) + narrow, 97, `${wide.repeat(48)}...`],
  ['a chamber has more room', wide.repeat(70), 112, `${wide.repeat(56)}...`],
  ['lines are joined', ' 一 \r\n\n二 ', 97, '一二'],
])('%s', (_, description, limit, text) => {
  expect(shortDescription(description, limit)).toEqual({ text, isCut: text.endsWith('...') })
})
