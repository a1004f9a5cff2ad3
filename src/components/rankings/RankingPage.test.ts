import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { serverWith } from '@/services/request/testing'
import { appMonitor } from '@/services/tracking/appMonitor'
import { sendRequest } from '@/shell/http'
import { topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import RankingPage from './RankingPage.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

async function open(data: object) {
  vi.mocked(sendRequest).mockImplementation(
    serverWith({ '/ranking/weekRanking/info': () => ({ data: {} }), '/ranking/current': () => ({ data }) }),
  )
  const year = () => h(RankingPage, { page: 'yearRanking', board: 'year' })
  const { wrapper } = await openPages({ year, 'pagesHome/index/my': () => null })
  await flushPromises()
  return wrapper
}

it('tells the time that a board counts only where both its ends are known', async () => {
  const [begin_at, end_at] = ['2026-01-01', '2026-12-31']
  expect((await open({ rankDate: { begin_at, end_at } })).text()).toContain('统计时间：2026-01-01 至 2026-12-31')
  expect((await open({ rankDate: { begin_at } })).text()).not.toContain('统计时间')
})

it('opens whoever has an id, and records it as the page calls it', async () => {
  store.commit('session/SET_SESSION', { userId: '5', accessToken: 'a', status: 'authenticated' })
  const page = await open({ all: [{ user: { name: '无名' } }, { id: 8, user: { name: '陈国栋' } }] })
  const [nobody, somebody] = page.findAll('.podium .person')
  await nobody!.trigger('click')
  expect(topPage()!.route).toBe('year')
  await somebody!.trigger('click')
  await flushPromises()
  expect(topPage()!.url).toBe('/pagesHome/index/my?id=8')
  expect(vi.mocked(appMonitor.markAction).mock.calls).toContainEqual([
    'yearRanking',
    'yearRanking.toOtherDetail',
    'TavloTavlo值年度排行榜-跳转到用户详情页面',
  ])
})
