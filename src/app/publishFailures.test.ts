import { flushPromises } from '@vue/test-utils'
import { h, type Component } from 'vue'
import { expect, it, vi } from 'vitest'
import { showPublishFailureDialog } from '@/services/publish/failureDialog'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

it.each([
  ['card', () => import('@/pagesUser/card/myCard.vue')],
  ['shop window', () => import('@/pagesGoods/myShop.vue')],
  ['circle', () => import('@/pagesHome/index/my.vue')],
])('tells a member who has returned to their %s that their goods could not be published', async (_, load) => {
  vi.mocked(sendRequest).mockImplementation(serverWith({}))
  await store.dispatch('session/completeLogin', { accessToken: 'a', userId: '7' })
  const { default: component }: { default: Component } = await load()
  const page = () => h(PageView, () => h(component))
  const { wrapper } = await openPages({ page }, { history: memoryHistory(['/page']) })
  void showPublishFailureDialog(new Error('图片上传失败'), 'goods')
  await flushPromises()
  expect(wrapper.get('[aria-label="商品发布失败"]').text()).toContain('图片上传失败')
  wrapper.unmount()
})
