import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { h } from 'vue'
import { circleUserApi, type BlockRecord } from '@/services/people/api'
import type { ApiResult } from '@/services/request/client'
import type { ServerPage } from '@/services/request/pages'
import PageView from '@/shell/pages/PageView.vue'
import { backPage, pushPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import BlockSetting from './blockSetting.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const rows: BlockRecord[] = [
  {
    id: 1,
    type: 'user_info',
    config_user: { id: 5, name: '万力' },
    company: { company_name: '云帆智联', job_name: '总监', province: '广东省', city: '广州市' },
  },
  { id: 2, type: 'chat', config_user: {}, company: { job_name: '顾问', province: '北京市', city: '北京市' } },
  { id: 3, type: 'chat', config_user: { id: 7, name: '小满' } },
]
let pages: TestPages
let list: MockInstance<typeof circleUserApi.blockList>
let remove: MockInstance<typeof circleUserApi.removeBlock>

beforeEach(async () => {
  const page: ServerPage<BlockRecord> = { data: rows, current_page: 1, last_page: 1, total: 3 }
  list = vi.spyOn(circleUserApi, 'blockList').mockResolvedValue({ data: page } as ApiResult<typeof page>)
  remove = vi.spyOn(circleUserApi, 'removeBlock').mockResolvedValue({} as ApiResult)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '9' })
  const blocks = { setup: () => () => h(PageView, () => h(BlockSetting)) }
  pages = await openPages({ blocks, 'pagesHome/index/my': () => null }, { history: memoryHistory(['/blocks']) })
  await flushPromises()
})

const cards = () => pages.wrapper.findAll('article.block-card').map((card) => card.text())

async function press(name: string, index = 0): Promise<void> {
  await pages.wrapper.findAll('button').filter((button) => button.text() === name)[index]!.trigger('click')
  await flushPromises()
}

it('says who is kept out from what, with what is known of them', () => {
  expect(cards()).toEqual([
    '万力信息屏蔽云帆智联 总监广东省广州市取消屏蔽',
    '未知用户聊天屏蔽顾问北京市取消屏蔽',
    '小满聊天屏蔽暂无公司信息暂无地址信息取消屏蔽',
  ])
})

it('lets somebody in again only once that was confirmed and done', async () => {
  await press('取消屏蔽', 1)
  expect(pages.wrapper.text()).toMatch(/确定要取消对 .?未知用户.? 的屏蔽吗？/)
  await press('取消')
  expect(remove).not.toHaveBeenCalled()

  remove.mockRejectedValueOnce(new Error('offline'))
  await press('取消屏蔽', 1)
  await press('确定')
  expect([toastState.toast.value?.text, cards().length]).toEqual(['操作失败', 3])

  await press('取消屏蔽', 1)
  await press('确定')
  expect(remove).toHaveBeenLastCalledWith(2)
  expect([toastState.toast.value?.text, cards().length]).toEqual(['取消屏蔽成功', 2])
  expect(list).toHaveBeenCalledOnce()
})

it('finds out who was let in again on their own page', async () => {
  await pushPage('/pagesHome/index/my')
  await flushPromises()
  list.mockResolvedValue({ data: { data: rows.slice(1), total: 2 } } as ApiResult<ServerPage<BlockRecord>>)
  await backPage()
  await flushPromises()
  expect(cards().length).toBe(2)
})

it('lists the blocks of a member whose stored session was tried after the page had opened', async () => {
  await store.dispatch('session/beginRestore')
  await flushPromises()
  expect(cards()).toEqual([])
  store.commit('session/SET_STATUS', 'authenticated')
  await flushPromises()
  expect(cards().length).toBe(3)
})
