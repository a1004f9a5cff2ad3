import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { goodsApi } from '@/services/goods/api'
import { openGoodsConsult } from '@/services/goods/consult'
import type { GoodsRecord } from '@/services/goods/records'
import type { ApiResult } from '@/services/request/client'
import { previewImages } from '@/shell/media/preview'
import PageView from '@/shell/pages/PageView.vue'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import GoodsDetail from './goodsDetail.vue'

vi.mock('@/services/goods/consult')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/media/preview')

const picture = (name: string) => `https://media.example/${name}.jpg`
let pages: TestPages

async function open(goods: GoodsRecord, viewer = '7'): Promise<void> {
  vi.spyOn(goodsApi, 'detail').mockResolvedValue({ code: 200, data: { id: 5, user_id: 3, ...goods } } as ApiResult<GoodsRecord>)
  if (viewer) await store.dispatch('session/completeLogin', { accessToken: 't', userId: viewer })
  else await store.dispatch('session/clear')
  const detail = () => h(PageView, () => h(GoodsDetail))
  pages = await openPages({ detail }, { history: memoryHistory(['/detail?id=5']) })
  await flushPromises()
}

const button = (name: string) =>
  pages.wrapper.findAll('button').find((each) => [each.text(), each.attributes('aria-label')].includes(name))!
const actions = () => pages.wrapper.findAll('.goods-bar button').map((each) => each.text())

beforeEach(() => {
  vi.clearAllMocks()
})

const link = { url: 'https://a.example' }
it.each<[string, GoodsRecord, string, string[]]>([
  ['others', {}, '7', ['商品咨询', '分享商品']],
  ['their owner', {}, '3', ['分享商品']],
  ['others where they can be ordered', link, '7', ['咨询', '分享', '下单购买']],
  ['their owner too where they can be ordered', link, '3', ['咨询', '分享', '下单购买']],
  ['others once they are off the shelf', { ...link, status: 2 }, '7', ['商品已下架']],
  ['their owner once they are off the shelf', { ...link, status: 2 }, '3', ['咨询', '分享', '下单购买']],
])('offers %s what they can do', async (_, goods, viewer, expected) => {
  await open(goods, viewer)
  expect(actions()).toEqual(expected)
})

it('shows the cover of goods without other pictures, and asks for a price that is not named', async () => {
  await open({ cover: picture('cover'), goods_imgs: [], detail_img: [picture('a'), picture('b')], price: '', unit: '件' })
  expect(pages.wrapper.get('.line').text()).toBe('询价/件浏览量 0')
  await button('查看图片1').trigger('click')
  await button('查看详情图片2').trigger('click')
  expect(vi.mocked(previewImages).mock.calls).toEqual([
    [{ urls: [picture('cover')], current: 0 }],
    [{ urls: [picture('a'), picture('b')], current: 1 }],
  ])
})

it('lets guests sign in before they ask about goods', async () => {
  await open({}, '')
  await button('商品咨询').trigger('click')
  expect(openGoodsConsult).not.toHaveBeenCalled()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  const { onSuccess } = pages.wrapper.getComponent(AppLoginPopup).props() as { onSuccess: () => void }
  onSuccess()
  await flushPromises()
  expect(openGoodsConsult).toHaveBeenCalledWith(expect.objectContaining({ id: '5', user_id: 3, price: '询价' }))
})
