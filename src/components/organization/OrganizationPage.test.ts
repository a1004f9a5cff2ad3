import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { navigation } from '@/services/navigation'
import { branchApi, commerceApi } from '@/services/organizations/api'
import type { OrganizationKind } from '@/services/organizations/detail'
import PageView from '@/shell/pages/PageView.vue'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import OrganizationPage from './OrganizationPage.vue'
import OrganizationNews from './page/OrganizationNews.vue'

vi.mock('@/services/friends/friendList')
vi.mock('@/services/organizations/api')
vi.mock('@/services/tracking/autoTrack')

const apis = { branch: vi.mocked(branchApi), commerce: vi.mocked(commerceApi) }
const people = [
  { id: 1, sort: 1, is_president: 1, job: '会长', user_id: 7, user: { name: '周嘉宁' } },
  { id: 2, sort: 2, job: '理事', user_id: 8, is_friends: 1, user: { name: '何佩珊' } },
  { id: 3, sort: 2, job: '理事', user_id: 9, user: { name: '欧阳倩' } },
  { id: 4, sort: 2, job: '理事', user_id: 0, user: { name: '林先生' } },
]
let pages: TestPages

beforeEach(async () => {
  vi.spyOn(navigation, 'push').mockReset().mockResolvedValue()
  for (const api of Object.values(apis)) {
    for (const call of Object.values(api)) call.mockReset().mockResolvedValue({ data: null } as never)
    api.detail.mockResolvedValue({ data: { id: 5, title: '越秀分会', desc: '<p>先喝茶</p>' } } as never)
    api.jobs.mockResolvedValue({ data: people } as never)
    api.systemTime.mockImplementation(async () => ({ data: { time: `moment ${api.systemTime.mock.calls.length}` } }) as never)
    api.news.mockImplementation(
      async (query) =>
        ({ data: { data: [{ id: Number(query.page), content: '新闻' }], current_page: query.page, last_page: 2 } }) as never,
    )
  }
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
})

async function open(kind: OrganizationKind, query = '?id=5'): Promise<void> {
  const detail = () => h(PageView, () => h(OrganizationPage, { kind }))
  pages = await openPages({ detail }, { history: memoryHistory([`/detail${query}`]) })
  await flushPromises()
}

const text = () => pages.wrapper.text()
const buttons = () => pages.wrapper.findAll('button').map((button) => button.text())

async function press(name: string): Promise<void> {
  await pages.wrapper
    .findAll('button')
    .find((button) => button.text() === name)!
    .trigger('click')
  await flushPromises()
}

it('asks the server for nothing without an id', async () => {
  await open('commerce', '')
  expect(text()).toContain('缺少商协会参数')
  for (const call of Object.values(apis.commerce)) expect(call).not.toHaveBeenCalled()
})

it('lets members greet strangers and write to friends, but not themselves or who is no member', async () => {
  await open('branch')
  const offers = pages.wrapper.findAll('li').map((person) => person.text())
  expect(offers).toEqual(['周周嘉宁·会长', '何何佩珊·理事直聊', '欧欧阳倩·理事加好友', '林林先生·理事'])
})

it('asks a guest who greets somebody to sign in, and then shows who is a friend', async () => {
  await store.dispatch('session/clear')
  apis.commerce.jobs.mockResolvedValue({ data: [{ ...people[1], is_friends: 0 }] } as never)
  await open('commerce')
  await press('加好友')
  expect(pages.wrapper.getComponent(AppLoginPopup).props('modelValue')).toBe(true)
  expect(navigation.push).not.toHaveBeenCalled()
  apis.commerce.jobs.mockResolvedValue({ data: [people[1]] } as never)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await flushPromises()
  expect([buttons().includes('直聊'), buttons().includes('加好友')]).toEqual([true, false])
})

it.each([
  ['commerce', 'a chamber without its people', true],
  ['branch', 'no branch', false],
] as const)('shows %s: %s when they can’t be read, and both after a retry', async (kind, _, isShown) => {
  apis[kind].jobs.mockRejectedValueOnce(new Error('服务器忙'))
  await open(kind)
  expect([text().includes('服务器忙'), text().includes('先喝茶')]).toEqual([true, isShown])
  await press('重新加载')
  expect([text().includes('欧阳倩'), text().includes('先喝茶')]).toEqual([true, true])
})

it('keeps what a guest has read when it can’t be read anew after the sign-in', async () => {
  await store.dispatch('session/clear')
  await open('branch')
  apis.branch.detail.mockReset().mockRejectedValue(new Error('服务器忙'))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await flushPromises()
  expect(toastState.toast.value?.text).toBe('服务器忙')
  expect(text()).toContain('先喝茶')
})

it('goes on with what a guest has tapped once they have signed in', async () => {
  await store.dispatch('session/clear')
  await open('commerce')
  await press('加好友')
  expect(navigation.push).not.toHaveBeenCalled()
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '70' })
  await flushPromises()
  expect(navigation.push).toHaveBeenCalledTimes(1)
})

async function openNews(kind: OrganizationKind) {
  await open(kind)
  await pages.wrapper.findAll('[role=tab]')[1]!.trigger('click')
  await flushPromises()
  const asked = () => apis[kind].news.mock.calls.map(([{ page, request_time }]) => [page, request_time])
  return { list: pages.wrapper.getComponent(OrganizationNews).props('list'), asked }
}

it('reads all pages of the news as they were at one moment', async () => {
  const { list, asked } = await openNews('commerce')
  await list.loadMore()
  expect(asked()).toEqual([
    [1, 'moment 1'],
    [2, 'moment 1'],
  ])
  expect(buttons()).not.toContain('置顶')
})

it('lets those pin its news who manage it, and begins the list anew', async () => {
  const { branch } = apis
  branch.manageableBranches.mockResolvedValue({ data: { club: [{ id: 6 }], branch: [{ id: 5 }] } } as never)
  const { asked } = await openNews('branch')
  await press('置顶')
  expect(branch.setNewsTop).toHaveBeenCalledWith({ content_id: 1, is_top: '1' })
  expect(asked()).toEqual([
    [1, 'moment 1'],
    [1, 'moment 2'],
  ])
})
