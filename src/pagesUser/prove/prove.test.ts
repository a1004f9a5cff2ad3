import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { circleUserApi, type InvitationRow } from '@/services/people/api'
import { proveApi } from '@/services/profile/proveApi'
import { walletRankingApi } from '@/services/rankings/api'
import type { ApiResult } from '@/services/request/client'
import { topPage } from '@/shell/pages/stack'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ReferralPage from './prove.vue'

vi.mock('@/services/people/api')
vi.mock('@/services/profile/proveApi')
vi.mock('@/services/rankings/api')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const { inviteRegistered, inviteStats, inviteWaiting } = vi.mocked(circleUserApi)
const { proveList } = vi.mocked(proveApi)

const registered: Record<1 | 2, InvitationRow[]> = {
  1: [
    { id: 5, user: { id: 5, name: '陈国栋' }, invite_at: '2024-03-01 08:00:00' },
    { id: 6, user: { id: 6, name: '林悦' } },
  ],
  2: [{ id: 7, user: { id: 7, name: '许知远', company: { address: '华夏路' } }, invite_at: '2024-03-03 08:00:00' }],
}

let pages: TestPages

beforeEach(async () => {
  vi.stubGlobal('IntersectionObserver', class { observe() {} disconnect() {} })
  inviteRegistered.mockReset().mockImplementation(async ({ data_status }) => answer(registered[data_status]))
  inviteWaiting.mockReset().mockResolvedValue(answer([{ tourist_id: 'abc12345', scan_at: '2024-03-02 08:00:00' }]))
  inviteStats.mockReset().mockResolvedValue(answer({ invite_count: 3, tavlo_val: 40 }))
  proveList.mockReset().mockImplementation(async ({ name }) =>
    answer({ data: [{ user: { id: 8, name: '何佩珊' } }, {}], total: name ? 1 : 12 }),
  )
  vi.mocked(walletRankingApi.authAwardStats).mockResolvedValue(answer({ tavlo_val: 550, tavlo_money: 110 }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
  pages = await openPages({ prove: ReferralPage })
  await flushPromises()
})

afterEach(() => pages.wrapper.unmount())

const names = () => pages.wrapper.findAll('li b').map((name) => name.text())
const totals = () => pages.wrapper.findAll('.referral-totals b').map((total) => Number(total.text()))
const button = (text: string) => pages.wrapper.findAll('button').find((found) => found.text() === text)!

async function press(text: string): Promise<void> {
  await button(text).trigger('click')
  await flushPromises()
}

async function search(text: string): Promise<void> {
  await pages.wrapper.get('input').setValue(text)
  await pages.wrapper.get('form').trigger('submit')
  await flushPromises()
}

it('shows all who opened the invitation in the order of time, and offers to open those who have a page', () => {
  expect(names()).toEqual(['许知远', '游客2345', '陈国栋', '林悦'])
  const [unfinished, guest] = pages.wrapper.findAll('li')
  expect(unfinished!.text()).toContain('待完善资料，完善资料后即可获得奖励')
  expect(unfinished!.text()).not.toContain('华夏路')
  expect([unfinished!.find('button').exists(), guest!.find('button').exists()]).toEqual([true, false])
})

it('stays with a member whose session could not be confirmed yet', async () => {
  await store.dispatch('session/beginRestore')
  expect(names()).toContain('陈国栋')
  await store.dispatch('session/clear')
  expect(pages.wrapper.text()).toContain('登录后查看我的引荐')
})

it('reads only those again that could not be read', async () => {
  inviteWaiting.mockRejectedValueOnce(new Error('服务繁忙'))
  await Promise.all(topPage()!.emit('pullDownRefresh'))
  await flushPromises()
  expect(pages.wrapper.get('[role="alert"]').text()).toContain('服务繁忙')
  inviteRegistered.mockClear()
  await press('重新加载')
  expect(names()).toContain('游客2345')
  expect(pages.wrapper.find('[role="alert"]').exists()).toBe(false)
  expect(inviteRegistered).not.toHaveBeenCalled()
})

it('tells how many members were vouched for, however few of them a search finds', async () => {
  expect(totals()).toEqual([3, 40, 0])
  await press('我的引荐')
  expect([names(), totals()]).toEqual([['何佩珊'], [12, 550, 110]])
  await search(' 何 ')
  expect(proveList).toHaveBeenLastCalledWith(expect.objectContaining({ name: '何', user_id: '3' }))
  expect(totals()).toEqual([12, 550, 110])
})

it('searches a tab again only when something else is looked for', async () => {
  await press('我的引荐')
  await press('我的邀请')
  expect(inviteWaiting).toHaveBeenCalledTimes(1)
  await search('林')
  await press('我的引荐')
  expect(proveList.mock.calls.map(([{ name }]) => name)).toEqual(['', '林'])
  await press('我的邀请')
  expect(inviteWaiting.mock.calls.map(([{ keyword }]) => keyword)).toEqual(['', '林'])
})
