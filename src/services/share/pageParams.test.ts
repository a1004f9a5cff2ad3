import { expect, it } from 'vitest'
import { parseJsonParam, safeDecodeURIComponent } from './pageParams'

it.each([
  ['%E4%B8%AD', '中'],
  ['中 a+b', '中 a+b'],
  ['%E4', '%E4'],
  ['100%', '100%'],
  ['https%3A%2F%2Fx.cn%2F%3Fq%3D1', 'https://x.cn/?q=1'],
  ['https://x.cn/?next=%2Fa%3Fb%3D1%26c%3D2', 'https://x.cn/?next=%2Fa%3Fb%3D1%26c%3D2'],
  [5, '5'],
  [null, ''],
])('decodes %j', (value, text) => {
  expect(safeDecodeURIComponent(value)).toBe(text)
})

it('reads JSON that came encoded or not', () => {
  const contact = { name: '50%25', tags: ['a+b'] }
  const json = JSON.stringify(contact)
  expect(parseJsonParam(json)).toEqual(contact)
  expect(parseJsonParam(encodeURIComponent(json))).toEqual(contact)
  expect(() => parseJsonParam('%7Bname')).toThrow(SyntaxError)
})
