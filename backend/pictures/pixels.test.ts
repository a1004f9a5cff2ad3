import { expect, it } from 'vitest'
import { drawPicture } from '.'
import { resized } from './pixels'

/** Width and height, as the head of a PNG tells them. */
function sizeOf(png: Uint8Array): number[] {
  const head = new DataView(png.buffer, png.byteOffset)
  return [head.getUint32(16), head.getUint32(20)]
}

it.each([
  ['image/resize,m_lfit,w_400/quality,Q_80', [400, 300]],
  ['image/resize,m_lfit,w_400,h_150', [200, 150]],
  ['image/resize,m_fill,w_150,h_150', [200, 150]],
])('sends a picture of 800 × 600 for "%s" as %j', async (process, size) => {
  const { type, body } = await resized('offices/1', drawPicture('offices/1')!, process)
  expect(type).toBe('image/png')
  expect(sizeOf(body as Uint8Array)).toEqual(size)
})

it.each([
  ['offices/1', '', 'no size is asked'],
  ['banners/1', 'image/resize,w_400', 'it has words'],
])('sends %s with "%s" as it was drawn, as %s', async (name, process) => {
  const picture = drawPicture(name)!
  expect(await resized(name, picture, process)).toBe(picture)
})
