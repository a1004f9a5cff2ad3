import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, ref, useTemplateRef } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { tabPageRoutes } from '@/services/navigation'
import { appMonitor } from '@/services/tracking/appMonitor'
import * as clipboard from '@/shell/clipboard'
import type { ShareService } from '@/shell/host/share'
import { isTabBarHidden } from '@/shell/pages/tabBar'
import { openPages, type TestPages } from '@/shell/pages/testing'
import AppContentShareSheet from './AppContentShareSheet.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/clipboard')

const tab = tabPageRoutes[0]!
const props = ref<Record<string, unknown>>({})
const hasSheet = ref(true)
let pages: TestPages
let sheet: InstanceType<typeof AppContentShareSheet>
let events: unknown[]

const service = {
  isInstalled: vi.fn(async () => true),
  share: vi.fn(async () => ({})),
  launchMiniProgram: vi.fn(),
}

beforeEach(async () => {
  service.isInstalled.mockReset().mockResolvedValue(true)
  service.share.mockReset().mockResolvedValue({})
  vi.stubGlobal('hostServices', { share: service satisfies ShareService })
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  events = []
  props.value = {}
  hasSheet.value = true
  await openOn(tab)
})

const tell = (name: string) => (payload: unknown) => events.push([name, payload])

async function openOn(route: string): Promise<void> {
  const page = {
    setup() {
      const opened = useTemplateRef<typeof sheet>('sheet')
      const listeners = {
        onShare: tell('share'),
        onShared: tell('shared'),
        onPoster: tell('poster'),
        'onTavlo-circle': tell('tavlo-circle'),
        'onVisibility-change': tell('visible'),
      }
      return () => {
        sheet = opened.value ?? sheet
        return hasSheet.value && h(AppContentShareSheet, { ref: 'sheet', ...listeners, ...props.value })
      }
    },
  }
  pages = await openPages({ [route]: page }, { tabs: [tab] })
  sheet = pages.wrapper.getComponent(AppContentShareSheet).vm as typeof sheet
}

const buttons = () => pages.wrapper.get('[role="dialog"]').findAll('button')
const labels = () => buttons().map((button) => button.text())

async function press(label: string): Promise<void> {
  await buttons()
    .find((button) => button.text() === label)!
    .trigger('click')
  await flushPromises()
}

it('opens for the newest record only, and not at all once it was closed', async () => {
  await Promise.all([sheet.open({ id: 1 }), sheet.open({ id: 2, title: '第二条' })])
  expect(events).toEqual([
    ['visible', true],
    ['share', { id: 2, title: '第二条' }],
  ])
  sheet.close()
  events = []
  const opening = sheet.open({ id: 3 })
  sheet.close()
  await opening
  expect(events).toEqual([])
})

it('answers copies of its share card', async () => {
  expect(sheet.getShareCard()).toBeNull()
  expect(sheet.getTimelineShareCard()).toBeNull()
  await sheet.open({ id: 1, title: '标题' })
  sheet.getShareCard()!.title = '别的'
  expect(sheet.getShareCard()).toMatchObject({ title: '标题' })
  expect(sheet.getTimelineShareCard()).toMatchObject({ title: '标题', detail: { id: 1 } })
})

it('hides the tab bar while it is open on a tab page', async () => {
  await sheet.open({ id: 1 })
  expect(isTabBarHidden.value).toBe(true)
  await press('取消')
  expect(isTabBarHidden.value).toBe(false)

  await sheet.open({ id: 1 })
  hasSheet.value = false
  await flushPromises()
  expect(isTabBarHidden.value).toBe(false)
  expect(events.at(-1)).toEqual(['visible', false])

  hasSheet.value = true
  await openOn('pages/content/detail')
  await sheet.open({ id: 1 })
  expect(isTabBarHidden.value).toBe(false)
})

const everything = { enableAppTimeline: true, enablePoster: true, enableTavloCircle: true }
it.each([
  [{}, true, ['微信', '朋友圈', '复制链接', '取消']],
  [everything, true, ['Tavlo人脉圈', '微信', '朋友圈', '海报', '复制链接', '取消']],
  [everything, false, ['Tavlo人脉圈', '海报', '复制链接', '取消']],
  [{ variant: 'detail' }, false, ['×', '微信好友', '复制链接', '取消']],
  [
    { variant: 'detail', ...everything },
    true,
    ['×', 'Tavlo人脉圈', '微信好友', '微信朋友圈', '复制链接', '取消'],
  ],
])('with %o and WeChat %s it offers %j', async (given, isInstalled, offered) => {
  props.value = given
  service.isInstalled.mockResolvedValue(isInstalled)
  await sheet.open({ id: 1 })
  expect(labels()).toEqual(offered)
})

it('shares once, and closes', async () => {
  await sheet.open({ id: 1 })
  events = []
  await Promise.all([press('微信'), press('微信')])
  expect(service.share).toHaveBeenCalledOnce()
  expect(events).toEqual([
    ['shared', { type: 'wxSession' }],
    ['visible', false],
  ])
})

it.each([
  [{ errMsg: 'share:fail cancel' }, 0],
  [{ errMsg: 'share:fail', errCode: -8 }, 1],
])('a share that ends with %o is told %i times', async (failure, times) => {
  const report = vi.spyOn(appMonitor, 'reportError').mockImplementation(() => {})
  service.share.mockRejectedValue(failure)
  await sheet.open({ id: 1 })
  events = []
  await press('朋友圈')
  expect(events).toEqual([['visible', false]])
  expect(feedback.toast).toHaveBeenCalledTimes(times)
  expect(report).toHaveBeenCalledTimes(times)
})

it.each([
  ['链接已复制', () => Promise.resolve()],
  ['复制失败', () => Promise.reject(new Error('refused'))],
])('says "%s"', async (message, write) => {
  vi.mocked(clipboard.writeClipboard).mockImplementation(write)
  await sheet.open({ id: 1 })
  await press('复制链接')
  expect(feedback.toast).toHaveBeenCalledWith(message)
  expect(events).toContainEqual(['shared', { type: 'link' }])
})
