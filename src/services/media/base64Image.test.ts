/*
 * Checks which values saveBase64Image hands back, converts or refuses. The canvas module is
 * mocked, so the address given to loadPicture shows how a value was completed.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { drawPicture, loadPicture } from '@/shell/canvas'
import { saveBase64Image } from './base64Image'

vi.mock('@/shell/canvas')

beforeEach(() => {
  // An empty object is enough as a picture, since drawPicture is mocked too and never draws it.
  vi.mocked(loadPicture).mockReset().mockResolvedValue({} as HTMLImageElement)
  vi.mocked(drawPicture).mockReset().mockResolvedValue('blob:saved')
})

it.each(['https://pictures.example/a.png', '_doc/a.png', 'blob:a', '/static/a.png'])(
  'leaves the path %s as it is',
  async (path) => {
    expect(await saveBase64Image(path)).toBe(path)
    expect(loadPicture).not.toHaveBeenCalled()
  },
)

it.each([
  ['iVBORw0', 'data:image/png;base64,iVBORw0'],
  ['data:image/jpeg;base64,aaaa', 'data:image/jpeg;base64,aaaa'],
])('makes a file of %s', async (value, address) => {
  expect(await saveBase64Image(value)).toBe('blob:saved')
  expect(loadPicture).toHaveBeenCalledWith(address)
})

// The first two are refused before loading; "broken" passes as bare Base64 and fails only when
// loadPicture rejects.
it.each([
  [' ', '二维码图片为空'],
  ['data:image/png;base64,', '无效的 Base64 图片'],
  ['broken', '二维码图片转换失败'],
])('refuses %j', async (value, text) => {
  vi.mocked(loadPicture).mockRejectedValue(new Error('unreadable'))
  await expect(saveBase64Image(value)).rejects.toThrow(text)
})
