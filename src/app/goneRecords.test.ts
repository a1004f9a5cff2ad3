import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { serverWith } from '@/services/request/testing'
import { on, type AppEventName } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { pageFiles } from './pageFiles'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

it.each<[string, string, AppEventName, object?]>([
  ['pages/content/detail', '/content/detail/5', 'content.deleted', { id: '5' }],
  ['pagesContacts/index/demand/detail', '/content/detail/5', 'content.deleted', { id: '5' }],
  ['pagesContacts/index/activity/activityDetail', '/content/detail/5', 'content.deleted', { id: '5' }],
  ['pagesSelfConnect/selfDetail/selfDetail', '/user/private/map/detail/5', 'connectMy:removeItem', { id: '5' }],
  ['pagesGoods/goodsDetail', '/goods/detail/5', 'goods.delete.success'],
])('%s tells the lists that led there of what is gone, and of no other failure', async (route, path, event, payload) => {
  vi.spyOn(console, 'info').mockReturnValue()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  const heard = vi.fn()
  const stop = on(event, heard)
  const { default: page } = await pageFiles[`../${route}.vue`]!()

  async function openRefusedWith(code: number): Promise<void> {
    vi.mocked(sendRequest).mockImplementation(serverWith({ [path]: () => ({ code, message: '不存在或已删除' }) }))
    const { wrapper } = await openPages({ [route]: page }, { history: memoryHistory([`/${route}?id=5`]) })
    await flushPromises()
    expect(wrapper.text()).toContain('不存在或已删除')
  }
  await openRefusedWith(500)
  expect(heard).not.toHaveBeenCalled()
  await openRefusedWith(400)
  expect(heard).toHaveBeenCalledExactlyOnceWith(payload)
  stop()
})
