import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { store } from '@/store'
import type { PublishStage } from '@/store/modules/publish'
import FloatingPublishButton from './FloatingPublishButton.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))

beforeEach(() => {
  vi.mocked(navigation.push).mockReset().mockResolvedValue()
  store.commit('publish/CLEAR_ACCOUNT_DRAFTS', ['dynamic'])
  setNetwork('wifi')
})

const setNetwork = (type: string) => store.commit('app/SET_NETWORK_TYPE', type)

function upload(stage: PublishStage = 'uploading', progress = 0): void {
  const task = { type: 'dynamic', place: '@1', draft: { content: '新茶' } } as const
  store.commit('publish/START_UPLOAD', { preview: '', task })
  store.commit('publish/SET_STAGE', stage)
  store.commit('publish/SET_PROGRESS', progress)
}

function fail(): void {
  upload()
  store.commit('publish/MARK_FAILED', new Error('网络异常'))
}

it.each([
  ['发布', () => {}],
  ['0%', () => upload()],
  ['35%', () => upload('uploading', 35)],
  ['处理中', () => upload('processing', 100)],
  ['发布中', () => upload('publishing', 100)],
  ['网络断开', () => [upload('processing', 90), setNetwork('none')]],
  ['失败', fail],
])('says "%s"', (text, prepare) => {
  prepare()
  expect(mount(FloatingPublishButton).text()).toBe(text)
})

it('begins a new post, but none while one is on its way', async () => {
  const button = mount(FloatingPublishButton)
  await button.trigger('click')
  expect(button.emitted('click')).toHaveLength(1)
  upload()
  await button.trigger('click')
  expect(button.emitted('click')).toHaveLength(1)
})

it('opens the form of a failed post again, once for two taps', async () => {
  fail()
  const button = mount(FloatingPublishButton)
  await Promise.all([button.trigger('click'), button.trigger('click')])
  await flushPromises()
  expect(vi.mocked(navigation.push).mock.calls).toEqual([['/pagesHome/index/addDynamic', { retry: 1 }]])
  expect(button.emitted('click')).toBeUndefined()
})

it('says when that form does not open, and lets the member try again', async () => {
  fail()
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  vi.mocked(navigation.push).mockRejectedValueOnce({ errMsg: 'navigateTo:fail' })
  const button = mount(FloatingPublishButton)
  await button.trigger('click')
  await flushPromises()
  expect(feedback.toast).toHaveBeenCalledWith('发布页面打开失败，请重试')
  await button.trigger('click')
  await flushPromises()
  expect(navigation.push).toHaveBeenCalledTimes(2)
})
