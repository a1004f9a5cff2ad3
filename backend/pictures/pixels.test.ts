/*
 * Checks that drawings come out of resized as WebP in the expected size, or untouched when no size
 * is asked.
 */
import sharp from 'sharp'
import { expect, it } from 'vitest'
import { drawPicture, pictureNames } from '.'
import { isPrinted, resized } from './pixels'

// A box of 400 × 150 gives zooms of 0.5 and 0.25 for 800 × 600; m_lfit takes the smaller, hence
// 200 × 150.
it.each([
  ['image/resize,m_lfit,w_400/quality,Q_80', [400, 300]],
  ['image/resize,m_lfit,w_400,h_150', [200, 150]],
  ['image/resize,m_fill,w_150,h_150', [200, 150]],
])('sends a picture of 800 × 600 for "%s" as %j', async (process, size) => {
  const { type, body } = await resized('offices/1', drawPicture('offices/1')!, process)
  const { format, width, height } = await sharp(body as Uint8Array).metadata()
  expect([type, format, width, height]).toEqual(['image/webp', 'webp', ...size])
})

it('sends a picture as it was drawn when no size is asked', async () => {
  const picture = drawPicture('offices/1')!
  expect(await resized('offices/1', picture)).toBe(picture)
})

it.each(pictureNames.filter(isPrinted))('has "%s" ready in pixels', async (name) => {
  const { type, body } = await resized(name, drawPicture(name)!, 'image/resize,w_400')
  expect(type).toBe('image/webp')
  // In a WebP file, bytes 8 to 11 spell WEBP.
  expect(Buffer.from(body as Uint8Array).toString('latin1', 8, 12)).toBe('WEBP')
})
