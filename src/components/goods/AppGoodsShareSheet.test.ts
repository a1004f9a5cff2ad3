import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { writeClipboard } from '@/shell/clipboard'
import type { ShareService } from '@/shell/host/share'
import { openPages, type TestPages } from '@/shell/pages/testing'
import PopupContainer from '@/shell/widgets/PopupContainer.vue'
import AppGoodsShareSheet from './AppGoodsShareSheet.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/clipboard')

const service = { isInstalled: vi.fn(), share: vi.fn(), launchMiniProgram: vi.fn() } satisfies ShareService
const [onCircle, onFriend] = [vi.fn(), vi.fn()]
const goods = { id: 7, title: '红茶' }
let pages: TestPages

beforeEach(async () => {
  vi.clearAllMocks()
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.spyOn(feedback, 'toast').mockReturnValue()
  service.isInstalled.mockResolvedValue(true)
  service.share.mockResolvedValue({})
  vi.stubGlobal('hostServices', { share: service })
  const page = () => h(AppGoodsShareSheet, { 'onTavlo-circle': onCircle, 'onTavlo-friend': onFriend })
  pages = await openPages({ home: page })
})

const sheet = () => pages.wrapper.getComponent(AppGoodsShareSheet).vm
const isOpen = () =>
  pages.wrapper.getComponent(PopupContainer).emitted<[{ show: boolean }]>('change')?.at(-1)![0].show
const channels = () => pages.wrapper.findAll('[data-share-source]')

async function press(label: string): Promise<void> {
  await channels()
    .find((button) => button.text() === label)!
    .trigger('click')
  await flushPromises()
}

it('offers WeChat where it is installed at that moment', async () => {
  await sheet().open(goods)
  expect(channels().map((button) => button.text())).toEqual([
    'Tavlo人脉圈',
    '微信朋友圈',
    '微信好友',
    'Tavlo好友',
    '复制链接',
  ])
  service.isInstalled.mockResolvedValue(false)
  await sheet().open(goods)
  expect(channels()).toHaveLength(3)
})

it.each([
  ['微信好友', '分享成功'],
  ['微信朋友圈', '分享成功'],
  ['复制链接', '链接已复制'],
])('shares by "%s" and closes', async (channel, text) => {
  await sheet().open(goods)
  await press(channel)
  expect(vi.mocked(feedback.toast).mock.calls).toEqual([[text]])
  expect(isOpen()).toBe(false)
})

it.each([
  [{ errCode: -2 }, []],
  [{ errMsg: 'share:fail' }, [['分享失败，请稍后重试']]],
])('closes after the failure %j', async (failure, toasts) => {
  service.share.mockRejectedValue(failure)
  await sheet().open(goods)
  await press('微信好友')
  expect(vi.mocked(feedback.toast).mock.calls).toEqual(toasts)
  expect(isOpen()).toBe(false)
})

it('says when the link could not be copied', async () => {
  vi.mocked(writeClipboard).mockRejectedValueOnce(new Error('refused'))
  await sheet().open(goods)
  await press('复制链接')
  expect(feedback.toast).toHaveBeenCalledWith('复制失败')
})

it('leaves it to the page to share within the app', async () => {
  await sheet().open(goods)
  await press('Tavlo人脉圈')
  expect(isOpen()).toBe(false)
  await sheet().open(goods)
  await press('Tavlo好友')
  expect([onCircle.mock.calls, onFriend.mock.calls]).toEqual([[[goods]], [[goods]]])
})

it('shares nothing without goods', async () => {
  await sheet().open()
  await press('微信好友')
  expect(feedback.toast).toHaveBeenCalledWith('商品信息不存在')
  expect(service.share).not.toHaveBeenCalled()
  expect(isOpen()).toBe(true)
})
