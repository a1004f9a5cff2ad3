import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { h, reactive } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { chooseImageRaw, pickVideo, type PickedVideo } from '@/services/mediaPicker'
import { showActionSheet } from '@/shell/actionSheet'
import { openPages } from '@/shell/pages/testing'
import AppMediaPickerGrid from './AppMediaPickerGrid.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/actionSheet')
vi.mock('@/services/mediaPicker', async (original) => ({
  ...(await original<object>()),
  chooseImageRaw: vi.fn(),
  pickVideo: vi.fn(),
}))

const video: PickedVideo = {
  url: 'blob:video',
  size: 1,
  time: 3,
  fileName: 'a.mp4',
  mimeType: 'video/mp4',
  width: 9,
  height: 16,
  is_vertical: 1,
  cover: '',
  coverPreview: 'blob:cover',
}
const noVideo = { url: '', time: 0, width: 0, height: 0 }

type Grid = VueWrapper<InstanceType<typeof AppMediaPickerGrid>>

beforeEach(() => {
  vi.mocked(chooseImageRaw).mockReset()
  vi.mocked(pickVideo).mockReset()
})

async function open(given: Record<string, unknown>) {
  const props = reactive(given)
  const { wrapper } = await openPages({ page: () => h(AppMediaPickerGrid, props) })
  const grid = wrapper.getComponent(AppMediaPickerGrid) as unknown as Grid
  const tap = async (label: string) => {
    await grid.get(`[aria-label="${label}"]`).trigger('click')
    await flushPromises()
  }
  const confirm = async () => {
    await grid.findAll('button').find((button) => button.text() === '确定')!.trigger('click')
  }
  return { grid, props, tap, confirm, count: () => grid.findAll('.tile').length }
}

it('adds pictures as long as there is room', async () => {
  const { grid, tap, count } = await open({ list: ['a', 'b'], number: 4 })
  const tempFilePaths = ['c', 'd', 'e']
  vi.mocked(chooseImageRaw).mockResolvedValue({ tempFilePaths, tempFiles: [] })
  await tap('添加')
  expect(chooseImageRaw).toHaveBeenCalledWith({ count: 2 })
  expect(grid.emitted('getImages')).toEqual([[['a', 'b', 'c', 'd']]])
  expect([count(), grid.find('[aria-label="添加"]').exists()]).toEqual([4, false])
})

it('deletes the picture that was asked for, even when the list has changed meanwhile', async () => {
  const { grid, props, tap, confirm } = await open({ list: ['a', 'b', 'c'] })
  await tap('删除图片 2')
  props.list = ['b', 'c']
  await flushPromises()
  await confirm()
  expect(grid.emitted('getImages')).toEqual([[['c']]])
})

it('holds a video in place of the pictures, until it is removed', async () => {
  const { grid, tap, confirm, count } = await open({ list: ['a'], isOnlyVideo: true })
  vi.mocked(pickVideo).mockResolvedValue(video)
  await tap('添加')
  expect([count(), grid.find('[aria-label="播放视频"]').exists()]).toEqual([0, true])
  await tap('删除视频')
  await confirm()
  expect(grid.emitted('getVideoUrl')).toEqual([[video], [noVideo]])
  expect(grid.find('[aria-label="添加"]').exists()).toBe(true)
})

it('reads one video at a time, and drops one that comes after the grid has gone', async () => {
  const { grid, tap } = await open({ isOnlyVideo: true })
  let answer = (_: PickedVideo): void => {}
  vi.mocked(pickVideo).mockImplementation(({ onChosen } = {}) => {
    onChosen?.()
    return new Promise((resolve) => (answer = resolve))
  })
  await tap('添加')
  await tap('添加')
  expect([vi.mocked(pickVideo).mock.calls.length, grid.vm.selectingVideo]).toEqual([1, true])
  expect(grid.text()).toContain('正在读取视频封面...')
  await openPages({ other: () => null })
  answer(video)
  await flushPromises()
  expect(grid.emitted('getVideoUrl')).toBeUndefined()
})

/** A video that takes a moment to be read; answers how to end that. */
async function beginVideo(tap: (label: string) => Promise<void>): Promise<() => Promise<void>> {
  let finish = () => {}
  vi.mocked(showActionSheet).mockResolvedValueOnce(0)
  vi.mocked(pickVideo).mockImplementation(({ onChosen } = {}) => {
    onChosen?.()
    return new Promise((resolve) => (finish = () => resolve(video)))
  })
  await tap('添加')
  return async () => {
    finish()
    await flushPromises()
  }
}

it('takes pictures in place of a video that is still being read', async () => {
  const { grid, tap } = await open({ isVideo: true })
  const finishVideo = await beginVideo(tap)
  vi.mocked(showActionSheet).mockResolvedValueOnce(1)
  vi.mocked(chooseImageRaw).mockResolvedValue({ tempFilePaths: ['a'], tempFiles: [] })
  await tap('添加')
  await finishVideo()
  expect([grid.emitted('getImages'), grid.emitted('getVideoUrl')]).toEqual([[[['a']]], undefined])
})

it('keeps a video that came while the member was asked about a picture', async () => {
  const { grid, tap, confirm } = await open({ list: ['a'], isVideo: true })
  const finishVideo = await beginVideo(tap)
  await tap('删除图片 1')
  await finishVideo()
  await confirm()
  expect(grid.emitted('getVideoUrl')).toEqual([[video]])
})

it('offers another choice where the phone never tells that nothing was picked', async () => {
  const { grid, tap } = await open({ isOnlyVideo: true })
  vi.mocked(pickVideo).mockReturnValue(new Promise(() => {}))
  await tap('添加')
  expect(grid.vm.selectingVideo).toBe(false)
  vi.mocked(pickVideo).mockResolvedValue(video)
  await tap('添加')
  expect(grid.emitted('getVideoUrl')).toEqual([[video]])
})

it('changes nothing while it is disabled', async () => {
  const { grid, tap } = await open({ list: ['a'], disabled: true })
  await tap('添加')
  await tap('删除图片 1')
  expect(chooseImageRaw).not.toHaveBeenCalled()
  expect(grid.find('[role="dialog"]').exists()).toBe(false)
})
