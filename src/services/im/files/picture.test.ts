import { beforeEach, expect, it, vi } from 'vitest'
import { getFileSize } from '@/services/mediaPicker'
import { compressImage, type Compression } from '@/shell/media/compress'
import { readImageInformation } from '@/shell/media/image'
import { largestPicture, preparePicture } from './picture'

vi.mock('@/services/mediaPicker')
vi.mock('@/shell/media/compress', async (original) => ({ ...(await original<object>()), compressImage: vi.fn() }))
vi.mock('@/shell/media/image')

const megabyte = 1024 * 1024
/** What the phone knows of its pictures. */
let pictures: Record<string, { size: number; width: number; height: number; type: string }>
/** The sizes that the steps of the ladder come to. */
let steps: number[]

beforeEach(() => {
  pictures = {}
  steps = []
  vi.mocked(getFileSize).mockImplementation(async ({ url, size = 0 }) => pictures[url]?.size ?? size)
  vi.mocked(readImageInformation).mockImplementation(async (path) => {
    if (!pictures[path]) throw new Error('unreadable')
    return pictures[path]
  })
  vi.mocked(compressImage).mockReset().mockImplementation(async ({ quality, width, height }) => {
    const size = steps.shift()
    if (size === undefined) throw new Error('no canvas')
    pictures[`blob:${quality}`] = { size, width, height, type: 'image/jpeg' }
    return { path: `blob:${quality}`, size }
  })
})

const asked = () => vi.mocked(compressImage).mock.calls.map(([{ width, height, quality }]) => [width, height, quality])

it.each([
  ['one that just fits', largestPicture, [6000, 4000], [], []],
  ['a large one', 5 * megabyte, [6000, 4000], [largestPicture], [[2560, 1707, 85]]],
  [
    'a stubborn one',
    9 * megabyte,
    [4000, 6000],
    [4, 3, 2.1, 1].map((size) => size * megabyte),
    [
      [1707, 2560, 85],
      [1365, 2048, 75],
      [1067, 1600, 65],
      [853, 1280, 55],
    ],
  ],
  ['one of few pixels', 3 * megabyte, [1000, 800], [megabyte], [[1000, 800, 85]]],
  [
    'a long one that stays readable',
    9 * megabyte,
    [1080, 9600],
    [4, 3, 2.1, 1].map((size) => size * megabyte),
    [
      [1080, 9600, 85],
      [864, 7680, 75],
      [675, 6000, 65],
      [540, 4800, 55],
    ],
  ],
  ['one too long for the phone to draw', 9 * megabyte, [1080, 20_000], [megabyte], [[864, 16_000, 75]]],
])('makes %s as small as it has to be', async (_, size, [width = 0, height = 0], sizes, expected) => {
  pictures['blob:a'] = { size, width, height, type: 'image/png' }
  steps = [...sizes]
  const prepared = await preparePicture({ path: 'blob:a', name: 'a.png' })
  expect(asked()).toEqual(expected)
  expect(vi.mocked(compressImage).mock.calls.every(([{ src }]: [Compression]) => src === 'blob:a')).toBe(true)
  const last = expected.at(-1)
  expect(prepared).toEqual({
    path: last ? `blob:${last[2]}` : 'blob:a',
    size: sizes.at(-1) ?? size,
    name: last ? 'a.jpeg' : 'a.png',
    width: last?.[0] ?? width,
    height: last?.[1] ?? height,
  })
})

it.each([
  ['无法读取图片大小，请重新拍摄或选择', { size: 0, width: 1, height: 1 }, []],
  ['无法读取图片，请重新拍摄或选择', undefined, []],
  ['无法读取图片尺寸，请重新选择', { size: 3 * megabyte, width: 0, height: 9 }, []],
  ['图片压缩失败，请重新拍摄或选择', { size: 3 * megabyte, width: 9, height: 9 }, [3 * megabyte]],
  ['图片压缩后仍超过2MB，请重新选择', { size: 9 * megabyte, width: 9, height: 9 }, [8, 7, 6, 5].map((n) => n * megabyte)],
])('fails with "%s"', async (text, picture, sizes) => {
  if (picture) pictures['blob:a'] = { ...picture, type: '' }
  steps = sizes
  await expect(preparePicture({ path: 'blob:a', size: picture ? 0 : 9 })).rejects.toThrow(text)
})

it.each([
  ['photo.PNG', '_doc/1.jpeg?x=.gif', 'image/png', 'photo.jpeg'],
  ['photo.PNG', 'blob:a', 'image/webp', 'photo.webp'],
  ['a.b.heic', 'blob:a', '', 'a.b.jpg'],
])('names %s at %s, of type "%s", %s', async (name, path, type, expected) => {
  pictures[path] = { size: 9, width: 9, height: 9, type }
  expect((await preparePicture({ path, name })).name).toBe(expected)
})
