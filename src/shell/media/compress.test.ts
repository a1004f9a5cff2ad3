import { expect, it, vi } from 'vitest'
import { compressPhoto } from './compress'

it('sends a photo as it is when the phone has no memory left to make it smaller', async () => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 4000, height: 3000, close() {} }))
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null)
  const photo = new File(['…'], 'a.jpg', { type: 'image/jpeg' })
  expect(await compressPhoto(photo)).toBe(photo)
})
