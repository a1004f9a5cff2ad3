import { expect, it } from 'vitest'
import { decodeShareId, encodeShareId } from './shareIds'

it.each([
  [123, 'MTIz'],
  ['123', 'MTIz'],
  ['张三', '5byg5LiJ'],
  ['a>b?c', 'YT5iP2M='],
])('encodes %j as standard Base64 of its UTF-8 text', (id, encoded) => {
  expect(encodeShareId(id)).toBe(encoded)
  expect(decodeShareId(encoded)).toBe(String(id))
})

it.each([[0], [null], [undefined], ['']])('encodes %j as nothing', (id) => {
  expect(encodeShareId(id)).toBe('')
})

it('refuses half a character', () => {
  expect(() => encodeShareId('\ud83d')).toThrow(URIError)
  expect(() => decodeShareId('5b==')).toThrow()
})
