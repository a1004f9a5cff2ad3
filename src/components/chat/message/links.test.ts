import { expect, it } from 'vitest'
import { splitLinks } from './links'

it.each([
  ['见 https://a.example/b?c=1#d。好', ['见 ', '<https://a.example/b?c=1#d>', '。好']],
  ['看http://a.example/路', ['看', '<http://a.example/>', '路']],
  ['www.a.example, (https://b.example/x).', ['<https://www.a.example>', ', (', '<https://b.example/x>', ').']],
  ['javascript:alert(1) <b>', ['javascript:alert(1) <b>']],
  ['', []],
])('finds the links of "%s"', (text, parts) => {
  expect(splitLinks(text).map(({ text, url }) => (url ? `<${url}>` : text))).toEqual(parts)
})
