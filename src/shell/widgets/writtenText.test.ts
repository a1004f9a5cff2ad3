import { expect, it } from 'vitest'
import { rangeOf, readWrittenText } from './writtenText'

function field(html: string): Element {
  const element = document.createElement('div')
  element.innerHTML = html
  return element
}

it.each([
  ['', ''],
  ['<br>', ''],
  ['早安\n\n各位', '早安\n\n各位'],
  ['早安<br>各位<br>', '早安\n各位'],
  ['早安<div>各位</div><div><br></div><div>再见</div>', '早安\n各位\n\n再见'],
])('reads %j as it looks', (html, text) => {
  expect(readWrittenText(field(html)).text).toBe(text)
})

it('finds a part of the text again, whatever nodes it has come apart into', () => {
  const element = field('早安')
  element.append('#话', '题#', '再见')
  const written = readWrittenText(element)
  expect(rangeOf(written, { start: 2, end: 6 }).toString()).toBe('#话题#')
})
