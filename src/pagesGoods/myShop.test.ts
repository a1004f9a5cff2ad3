import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { emit } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import PageView from '@/shell/pages/PageView.vue'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import MyShop from './myShop.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const [home, route, circle] = ['pages/index/index', 'pagesGoods/myShop', 'pagesHome/index/shareGoodsToCircle']
let goods: { id: number; title: string }[]

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  store.commit('session/SET_SESSION', { userId: '3' })
  goods = [{ id: 1, title: 'Tea Set' }, { id: 2, title: '茶叶' }]
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/goods/list': () => ({ data: { data: goods } }) }))
})

async function open(query = '') {
  const shop = () => h(PageView, () => h(MyShop))
  const { wrapper } = await openPages({ [home]: () => null, [route]: shop, [circle]: () => null })
  await pushPage(`/${route}${query}`)
  await flushPromises()
  const page = wrapper.getComponent(MyShop)
  const tap = async (selector: string) => {
    await wrapper.get(selector).trigger('click')
    await flushPromises()
  }
  return { page, tap, titles: () => page.findAll('h3').map((title) => title.text()) }
}

it('drops the picked goods when a search no longer shows them', async () => {
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const { page, tap, titles } = await open('?selectMode=1')
  expect(topPage()?.title).toBe('选择商品')
  await tap('li:last-child .goods')
  expect(page.get('li:last-child .mark').attributes('aria-checked')).toBe('true')
  await page.get('input').setValue('tea')
  await vi.advanceTimersByTimeAsync(500)
  expect(titles()).toEqual(['Tea Set'])
  await tap('.confirm')
  expect(toast).toHaveBeenCalledWith('请先选择一个商品')

  await tap('.goods')
  await tap('.confirm')
  expect(topPage()?.url).toBe(`/${circle}?id=1`)
})

it('shows what has changed once the member comes back', async () => {
  const { titles } = await open()
  await pushPage(`/${circle}`)
  goods = [goods[1]!]
  emit('goods.delete.success')
  await backPage()
  await vi.advanceTimersByTimeAsync(0)
  expect(titles()).toEqual(['茶叶'])
})
