import { beforeEach, expect, it, vi } from 'vitest'
import { chooseImage, chooseVideo } from '@/shell/media/chooser'
import { readVideoInformation } from '@/shell/media/video'
import { feedback } from './feedback/feedback'
import { chooseImages, chooseSingleImage, normalizeVideoValue, pickVideo } from './mediaPicker'

vi.mock('@/shell/media/chooser')
vi.mock('@/shell/media/video')

const picture = { path: 'blob:a', name: 'a.png', size: 1, type: 'image/png' }
const chosen = { tempFilePaths: ['blob:a'], tempFiles: [picture] }
const cancelled = { errMsg: 'chooseImage:fail cancel', errCode: 1101001 }

beforeEach(() => {
  vi.mocked(chooseImage).mockReset().mockResolvedValue(chosen)
  vi.mocked(chooseVideo).mockReset()
  vi.mocked(readVideoInformation).mockReset()
})

it.each([
  ['a text', { errMsg: 'chooseImage:fail cancel' }],
  ['a Chinese text', new Error('用户取消')],
  ['a code', { code: 1101001 }],
  ['a camera that was left', { errCode: 11, errMsg: 'chooseImage:fail resultCode is wrong' }],
])('takes %s for a choice of nothing', async (_, error) => {
  vi.mocked(chooseImage).mockRejectedValue(error)
  const [success, fail, complete] = [vi.fn(), vi.fn(), vi.fn()]
  expect(await chooseImages({ success, fail, complete })).toBeNull()
  expect(complete).toHaveBeenCalledWith(cancelled)
  expect([success, fail].flatMap(({ mock }) => mock.calls)).toEqual([])
})

it('tells a failure to whoever asks, else to the member, and explains refusals', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  const guide = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  const fail = vi.fn()
  const fault = { errCode: 11, errMsg: 'chooseImage:fail the disk is full' }
  vi.mocked(chooseImage).mockRejectedValue(fault)
  await chooseImages({ fail })
  expect([fail.mock.calls, toast.mock.calls]).toEqual([[[fault]], []])
  await chooseImages({})
  expect(toast).toHaveBeenCalledWith('选择图片失败，请重试')

  vi.mocked(chooseImage).mockRejectedValue({ errMsg: 'camera permission denied' })
  const complete = vi.fn()
  await chooseImages({ fail, complete })
  expect([fail, guide, complete].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1])
})

it('waits for what is done with a picture before it completes', async () => {
  const order: string[] = []
  const answer = await chooseSingleImage({
    success: async (path) => {
      await Promise.resolve()
      order.push(path)
    },
    complete: () => order.push('complete'),
  })
  expect([answer, order]).toEqual([chosen, ['blob:a', 'complete']])
  expect(chooseImage).toHaveBeenCalledWith({ count: 1 })
})

it('picks a video of at most 300 MB, even when nothing can be read from it', async () => {
  const file = { path: 'blob:v', name: 'v.mov', size: 314_572_800, type: 'video/quicktime' }
  vi.mocked(chooseVideo).mockResolvedValue(file)
  vi.mocked(readVideoInformation).mockRejectedValueOnce(new Error('unreadable'))
  expect(await pickVideo()).toEqual({
    url: 'blob:v',
    size: file.size,
    time: 0,
    fileName: 'v.mov',
    mimeType: 'video/quicktime',
    width: 0,
    height: 0,
    is_vertical: 0,
    cover: '',
    coverPreview: '',
  })

  const information = { width: 720, height: 1280, duration: 3.5, cover: 'blob:c' }
  vi.mocked(readVideoInformation).mockResolvedValue(information)
  expect(await pickVideo()).toMatchObject({ time: 3.5, is_vertical: 1, coverPreview: 'blob:c' })

  vi.mocked(readVideoInformation).mockClear()
  await expect(pickVideo({ limit: { size: file.size - 1, refusal: '太大' } })).rejects.toThrow('太大')
  vi.mocked(chooseVideo).mockResolvedValue({ ...file, size: file.size + 1 })
  await expect(pickVideo()).rejects.toThrow('视频大小不能超过300MB')
  expect(readVideoInformation).not.toHaveBeenCalled()
  vi.mocked(chooseVideo).mockRejectedValue({ errMsg: 'chooseVideo:fail cancel' })
  expect(await pickVideo()).toBeNull()
})

it.each([
  [null, null],
  ['', null],
  [{ cover: 'c' }, null],
  ['v', { url: 'v', coverPreview: '' }],
  [{ url: 'v', coverPreview: '', cover: 'c', id: 1 }, { url: 'v', coverPreview: 'c', cover: 'c', id: 1 }],
  [{ url: 'v', poster: 'p', cover: 'c' }, { url: 'v', coverPreview: 'p', poster: 'p', cover: 'c' }],
])('reads the video value %j', (value, video) => {
  expect(normalizeVideoValue(value)).toEqual(video)
})
