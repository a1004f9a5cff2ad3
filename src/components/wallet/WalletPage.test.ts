import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { feedback } from '@/services/feedback/feedback'
import { walletRankingApi } from '@/services/rankings/api'
import type { LedgerRecord } from '@/services/rankings/records'
import type { ApiResult } from '@/services/request/client'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'
import type { Currency } from './currencies'
import WalletPage from './WalletPage.vue'

vi.mock('@/services/rankings/api')
vi.mock('@/services/tracking/autoTrack')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const { balanceDetail, balanceRecords, otherUser } = vi.mocked(walletRankingApi)
const rows = (count: number): LedgerRecord[] =>
  Array.from({ length: count }, (_, id) => ({ id, name: `第${id + 1}笔`, type: 1, amount: 5, status: 1 }))

let showEnd = () => {}
let pages: TestPages
let toast: ReturnType<typeof vi.spyOn>

beforeEach(async () => {
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: (entries: object[]) => void) {
        showEnd = () => callback([{ isIntersecting: true }])
      }
      observe() {}
      disconnect() {}
    },
  )
  balanceDetail.mockReset().mockResolvedValue(answer({ balance: { total_tavlo: 380, amount: 25 } }))
  balanceRecords.mockReset().mockResolvedValue(answer(rows(25)))
  otherUser.mockReset().mockResolvedValue(answer({ name: '欧阳小明', balance: { tavlo: 70 } }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
})

afterEach(() => pages.wrapper.unmount())

async function open(currency: Currency, memberId = ''): Promise<void> {
  pages = await openPages({ wallet: { render: () => h(WalletPage, { currency, memberId }) } })
  await flushPromises()
}

const text = () => pages.wrapper.text()
const pullDown = () => Promise.all(topPage()!.emit('pullDownRefresh'))

it('shows the whole history in steps of ten, and reads it once', async () => {
  await open('points')
  const counts = [pages.wrapper.findAll('li').length]
  for (const _ of [2, 3]) {
    showEnd()
    await flushPromises()
    counts.push(pages.wrapper.findAll('li').length)
  }
  expect(counts).toEqual([10, 20, 25])
  expect(text()).toContain('没有更多了')
  expect(balanceRecords.mock.calls).toEqual([[{ is_rmb: 2, is_limit: 0, user_id: '' }]])
})

it('shows the points of somebody else', async () => {
  await open('points', '7')
  expect(text()).toMatch(/欧\*\*明.* 的Tavlo值.*70/)
  expect(balanceRecords).toHaveBeenCalledWith({ is_rmb: 2, is_limit: 0, user_id: '7' })
  expect(balanceDetail).not.toHaveBeenCalled()
})

it('calls the points of a member without a name "mine"', async () => {
  await open('points')
  expect(pages.wrapper.find('.owner').text()).toBe('我的Tavlo值')
})

it.each([
  ['3', true],
  ['7', false],
])('knows whether the points of member %s are the reader\'s own', async (id, isOwn) => {
  await open('points', id)
  expect(text().includes('我的Tavlo值')).toBe(isOwn)
})

it('keeps the newest balance when an older answer comes late', async () => {
  let answerLate = (_: ApiResult<{ amount: number }>) => {}
  balanceDetail.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  await open('coins')
  await pullDown()
  answerLate(answer({ amount: 10 }))
  await flushPromises()
  expect(pages.wrapper.find('.balance').text()).toBe('25')
})

it('leaves a failure that comes after the page was closed unsaid', async () => {
  let fail = (_: Error) => {}
  balanceDetail.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  await open('points')
  pages.wrapper.unmount()
  fail(new Error('Network Error'))
  await flushPromises()
  expect(toast).not.toHaveBeenCalled()
})

it.each<[Currency, string, string]>([
  ['points', '380', '400'],
  ['coins', '25', '25'],
])('keeps the rows of %s that cannot be read anew, and the balance %s becomes %s', async (currency, before, after) => {
  await open(currency)
  expect(text()).toContain(before)
  balanceDetail.mockResolvedValue(answer({ total_tavlo: 400, amount: 90 }))
  balanceRecords.mockRejectedValue(new Error('服务器繁忙'))
  await pullDown()
  expect(pages.wrapper.find('.balance').text()).toBe(after)
  expect(pages.wrapper.findAll('li')).toHaveLength(10)
  expect(toast).toHaveBeenCalledWith('服务器繁忙')
})

it('shows the history where the balance cannot be read', async () => {
  balanceDetail.mockRejectedValue(new Error('Network Error'))
  await open('coins')
  expect(pages.wrapper.find('.balance').text()).toBe('--')
  expect(pages.wrapper.findAll('li')).toHaveLength(10)
  expect(toast).toHaveBeenCalledWith('加载失败')
})
