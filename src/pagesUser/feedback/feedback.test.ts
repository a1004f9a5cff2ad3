import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import AppImageUploader from '@/components/form/AppImageUploader.vue'
import { pickVideo, type PickedVideo } from '@/services/mediaPicker'
import type { ApiResult } from '@/services/request/client'
import { feedbackApi } from '@/services/suggestions/api'
import { uploadFeedbackFile, uploadToStorage } from '@/services/upload/storageUpload'
import { openSheet } from '@/shell/actionSheet'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import Feedback from './feedback.vue'

vi.mock('@/services/mediaPicker', { spy: true })
vi.mock('@/services/suggestions/api')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/upload/storageUpload')

const create = vi.mocked(feedbackApi.create)
const session = { accessToken: 't', userId: '7', status: 'authenticated' } as const
let pages: TestPages

beforeEach(async () => {
  store.commit('session/SET_SESSION', session)
  vi.mocked(uploadFeedbackFile).mockReset().mockImplementation(async (path) => `https://${path}`)
  vi.mocked(uploadToStorage).mockReset().mockResolvedValue('https://a.example/film.mp4')
  create.mockReset().mockResolvedValue({ message: '' } as ApiResult)
  pages = await openPages({ feedback: Feedback }, { history: memoryHistory(['/feedback']) })
  await flushPromises()
})

const uploader = () => pages.wrapper.getComponent(AppImageUploader)
const write = (text: string) => pages.wrapper.get('textarea').setValue(text)

async function press(name: string): Promise<void> {
  const buttons = pages.wrapper.findAll('button')
  await buttons.find((button) => [button.text(), button.attributes('aria-label')].includes(name))!.trigger('click')
  await flushPromises()
}

async function choose(name: string): Promise<void> {
  openSheet.value!.choose(openSheet.value!.items.indexOf(name))
  await flushPromises()
}

it('sends a report with its pictures in order, and says what the platform answers', async () => {
  await press('提交')
  expect([toastState.toast.value?.text, create.mock.calls]).toEqual(['请填写反馈内容', []])

  await pages.wrapper.get('button.line').trigger('click')
  await choose('bug')
  await write(' 地图打不开 ')
  uploader().vm.$emit('update:modelValue', ['a', 'b', 'c'])
  await flushPromises()
  await press('删除图片 2')
  vi.mocked(uploadFeedbackFile).mockRejectedValueOnce(new Error('图片太大'))
  await press('提交')
  expect([toastState.toast.value?.text, create.mock.calls]).toEqual(['图片太大', []])

  create.mockResolvedValueOnce({ message: '我们会尽快查明' } as ApiResult)
  await press('提交')
  const imgs = ['https://a', 'https://c']
  expect(create).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ content: ' 地图打不开 ', type: 2, imgs, videos: [], client_type: 'app' }),
  )
  expect(pages.wrapper.get('[aria-label="温馨提示"]').text()).toContain('我们会尽快查明')
})

it('takes a video in place of the pictures', async () => {
  const film = { url: 'blob:film', time: 12, width: 720, height: 1280, is_vertical: 1 } as PickedVideo
  vi.mocked(pickVideo).mockResolvedValue(film)
  uploader().vm.$emit('update:modelValue', ['a'])
  await write('看视频')
  await press('添加')
  await choose('视频')
  await press('提交')
  const { time, width, height, is_vertical } = film
  const video = expect.objectContaining({ name: '', url: 'https://a.example/film.mp4', time, width, height, is_vertical })
  expect(create.mock.calls[0]![0]).toMatchObject({ imgs: [], videos: [video] })
})

it('sends what a guest has written once they have signed in', async () => {
  store.commit('session/CLEAR_SESSION')
  await write('想要深色模式')
  await press('提交')
  const popup = pages.wrapper.getComponent(AppLoginPopup)
  expect([popup.props('modelValue'), popup.props('stayOnPage'), create.mock.calls]).toEqual([true, true, []])
  store.commit('session/SET_SESSION', session)
  await flushPromises()
  expect(create.mock.calls[0]![0]).toMatchObject({ content: '想要深色模式', type: 1 })
})
