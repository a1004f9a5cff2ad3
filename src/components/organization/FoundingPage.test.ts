import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { feedback } from '@/services/feedback/feedback'
import type { ModalOptions } from '@/services/feedback/modalQueue'
import { pickLocation } from '@/services/location/picker'
import { chooseImages } from '@/services/mediaPicker'
import { submitCommerceApplication } from '@/services/organizations/founding'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { pressBack, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import FoundingPage from './FoundingPage.vue'

vi.mock('@/services/location/picker')
vi.mock('@/services/mediaPicker')
vi.mock('@/services/organizations/founding')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const region = [
  { id: 44, region_name: '广东省', type: 1 },
  { id: 4401, region_name: '广州市', type: 2 },
  { id: 440104, region_name: '越秀区', type: 3 },
]
const place = { name: '嘉业大厦', address: '广东省广州市越秀区建设路1号', latitude: 23.1, longitude: 113.2 }
const handOver = (data: typeof region) =>
  store.commit('register/SET_REGISTER_STATE', { state: 'registerRegion', data })

let pages: TestPages

beforeEach(async () => {
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  vi.mocked(pickLocation).mockResolvedValue(place)
  vi.mocked(chooseImages).mockImplementation(async ({ success }) => {
    const images = { tempFilePaths: ['blob:picture'], tempFiles: [] }
    await success?.(images)
    return images
  })
  await store.dispatch('session/clear')
  handOver(region)
  const founding = () => h(FoundingPage, { kind: 'commerce' })
  pages = await openPages(
    { home: () => null, founding, 'pagesRegistered/region': () => null },
    { history: memoryHistory(['/home', '/founding']) },
  )
  await flushPromises()
})

async function press(name: string): Promise<void> {
  const buttons = pages.wrapper.findAll('[data-route=founding] button')
  const named = buttons.find((button) => (button.attributes('aria-label') ?? button.text()).startsWith(name))
  await named!.trigger('click')
  await flushPromises()
}

it('takes the whole application of a guest once they have signed in', async () => {
  expect(pages.wrapper.getComponent(AppLoginPopup).props()).toMatchObject({ modelValue: true, stayOnPage: true })
  await pressBack()
  for (const field of pages.wrapper.findAll('input:not([type=tel]), textarea')) await field.setValue('13800200001')
  await press('地区')
  await pressBack()
  await flushPromises()
  expect(pages.wrapper.text()).not.toContain('越秀区')
  await press('地区')
  handOver(region)
  await pressBack()
  await flushPromises()
  expect(pages.wrapper.text()).toContain('广东省/广州市/越秀区')
  await press('商会协会地址')
  await press('选择会长图片')
  await press('选择会徽/大合照')
  await press('提交申请')
  expect(submitCommerceApplication).not.toHaveBeenCalled()

  const question = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  // The first one closes the sign-in, which was asked for again.
  await pressBack()
  await pressBack()
  expect([question.mock.calls.length, topPage()?.route]).toEqual([1, 'founding'])

  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
  const modal = vi.spyOn(feedback, 'modal').mockImplementation(async ({ success }: ModalOptions) => {
    const result = { confirm: true, cancel: false, content: '', errMsg: 'showModal:ok' } as const
    await success?.(result)
    return result
  })
  let arrive!: () => void
  vi.mocked(submitCommerceApplication).mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  await press('提交申请')
  // Nobody is told that it would be lost while it is on its way.
  await pressBack()
  arrive()
  await flushPromises()
  expect(submitCommerceApplication).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({
      title: '13800200001',
      area_id: '440104',
      full_address: place.address,
      address: '建设路1号',
      latitude: '23.1',
      user_icon: 'blob:picture',
    }),
  )
  expect(modal.mock.lastCall![0].content).toContain('你的创建商会请求已提交成功')
  expect([question.mock.calls.length, topPage()?.route]).toEqual([1, 'home'])
})
