import { expect, it } from 'vitest'
import { posts } from '.'

it('never tells the same twice', () => {
  const texts = posts.map(({ text }) => text)
  expect(texts.filter((text, index) => texts.indexOf(text) !== index)).toEqual([])
})
