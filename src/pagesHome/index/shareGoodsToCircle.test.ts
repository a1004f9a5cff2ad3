import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { serverWith } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { backPage, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ShareGoods from './shareGoodsToCircle.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const home = 'pages/index/index'
const route = 'pagesHome/index/shareGoodsToCircle'

const publish = vi.fn()

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  publish.mockReset()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '5' })
})

async function open() {
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/circle/add': ({ data }) => publish(data), '/goods/detail/7': () => ({ data: {} }) }),
  )
  const { wrapper } = await openPages({ [home]: () => null, [route]: ShareGoods }, { tabs: [home] })
  await pushPage(`/${route}?id=7`)
  const page = wrapper.getComponent(ShareGoods)
  const tap = async () => {
    await page.get('.publish').trigger('click')
    await flushPromises()
  }
  return { page, tap }
}

it('publishes the goods once, with the words as they were typed', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  publish.mockReturnValueOnce({ code: 500, message: '内容包含敏感词' })
  const { page, tap } = await open()
  await page.get('textarea').setValue(' 原价<500元>包邮 ')
  await tap()
  expect(toast).toHaveBeenLastCalledWith('内容包含敏感词')
  await tap()
  expect(toast).toHaveBeenLastCalledWith('发布成功')
  await tap()
  expect(publish).toHaveBeenCalledTimes(2)
  expect(publish).toHaveBeenLastCalledWith({
    content: '原价&lt;500元&gt;包邮',
    user_goods_id: 7,
    province: '',
    city: '',
    area: '',
    address: '',
    longitude: '',
    latitude: '',
    tag_ids: [],
  })

  await vi.advanceTimersByTimeAsync(1500)
  expect(topPage()?.route).toBe(home)
})

it('leaves those alone who have gone back before the server answered', async () => {
  publish.mockImplementation(() => backPage())
  const { tap } = await open()
  await tap()
  await pushPage(`/${route}?id=7`)
  await vi.advanceTimersByTimeAsync(1500)
  expect(topPage()?.route).toBe(route)
})
