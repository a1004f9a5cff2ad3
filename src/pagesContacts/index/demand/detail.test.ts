import { flushPromises } from '@vue/test-utils'
import { h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { demandApi } from '@/services/demands/api'
import type { DemandRecord } from '@/services/demands/records'
import { contentApi } from '@/services/feed/contentApi'
import { feedback } from '@/services/feedback/feedback'
import { memberServices } from '@/services/memberServices'
import { navigation } from '@/services/navigation'
import type { ApiResult } from '@/services/request/client'
import PageView from '@/shell/pages/PageView.vue'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import Detail from './detail.vue'

vi.mock('@/services/demands/api')
vi.mock('@/services/feed/contentApi')
vi.mock('@/services/friends/friendList')
vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const api = vi.mocked(contentApi)
let demand: DemandRecord
let pages: TestPages

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>

beforeEach(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(navigation, 'push').mockResolvedValue()
  demand = {
    id: 5,
    user: { id: 3, name: '嘉禾', city: '深圳市', area: '南山区' },
    title: '找茶商',
    content: '要春茶',
    businesses: { industry: '食品', contacts: '陈女士' },
    locations: { province: '广东', city: '深圳市' },
    tags: ['找货源'],
    like_number: 2,
    created_at: '2024-05-06T07:08:09',
  }
  for (const call of Object.values(api)) call.mockReset().mockResolvedValue(answer(null) as never)
  api.detail.mockImplementation(async () => answer(demand))
  api.comments.mockResolvedValue(answer({ data: [] }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
})

async function open(): Promise<void> {
  const detail = { render: () => h(PageView, () => h(Detail)) }
  pages = await openPages({ detail }, { history: memoryHistory(['/detail?id=5']) })
  await flushPromises()
}

const text = () => pages.wrapper.text()
const button = (name: string) =>
  pages.wrapper
    .findAll('button')
    .find((each) => [each.text(), each.attributes('aria-label')].some((label) => label?.startsWith(name)))

async function press(name: string): Promise<void> {
  await button(name)!.trigger('click')
  await flushPromises()
}

it('says what is looked for, by whom and where', async () => {
  await open()
  const facts = ['找茶商', '地区：广东省深圳市', '行业类型：食品', '联系人：陈女士', '要春茶', '找货源', '广东 · 深圳市']
  const author = ['嘉禾', '家乡：深圳·南山区', '暂未填写公司']
  for (const part of [...facts, ...author, '2024年05月06日 07:08']) expect(text()).toContain(part)
  expect(text()).not.toContain('联系电话')
})

it.each([
  ['a friend', { is_friends: 1 }, ['发消息', '举报']],
  ['a stranger', { is_friends: 0 }, ['加好友', '举报']],
  ['the member', { user_id: 7 }, ['删除商机']],
  ['the platform', { user: null, operate_user: { id: 7 }, is_friends: 3 }, ['举报']],
])('offers what fits a demand of %s', async (_, fields, expected) => {
  Object.assign(demand, fields)
  await open()
  expect(['发消息', '加好友', '举报', '删除商机'].filter(button)).toEqual(expected)
})

it.each(['点赞', '评论', '加好友', '举报'])('lets a guest who taps "%s" sign in', async (name) => {
  await store.dispatch('session/clear')
  await open()
  await press(name)
  expect(pages.wrapper.getComponent({ name: 'AppLoginPopup' }).props()).toMatchObject({
    modelValue: true,
    stayOnPage: true,
  })
  expect([api.toggleContentLike.mock.calls, vi.mocked(navigation.push).mock.calls]).toEqual([[], []])
  // Left open, it would go on with the tap as soon as the next test signs in.
  pages.wrapper.unmount()
})

it('goes on with what a guest has tapped once they have signed in', async () => {
  await store.dispatch('session/clear')
  await open()
  await press('加好友')
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await flushPromises()
  expect(navigation.push).toHaveBeenCalledTimes(1)
})

it('shows a like before the server answers, and takes it back where the server refuses', async () => {
  await open()
  let refuse = (_: Error) => {}
  api.toggleContentLike.mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)))
  await press('点赞 2')
  expect(button('点赞 3')!.attributes('aria-pressed')).toBe('true')
  api.detail.mockRejectedValueOnce(new Error('网络异常'))
  refuse(new Error('操作太频繁'))
  await flushPromises()
  expect([button('点赞 2')!.attributes('aria-pressed'), toastState.toast.value?.text]).toEqual(['false', '操作太频繁'])
})

it('leads to the chat with a friend', async () => {
  demand.is_friends = 1
  const chat = vi.spyOn(memberServices.imService, 'openDirectChat').mockResolvedValue('c')
  await open()
  await press('发消息')
  expect(chat).toHaveBeenCalledWith({ userId: 3 }, undefined)
})

it('is deleted once, and leads to the other demands where it was opened alone', async () => {
  const ask = vi.spyOn(feedback, 'confirm').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  const leaveFor = vi.spyOn(navigation, 'leaveFor').mockRejectedValueOnce(new Error('offline'))
  vi.spyOn(navigation, 'back').mockRejectedValue(new Error('first page'))
  demand.user_id = 7
  await open()
  await press('删除商机')
  expect(demandApi.delete).not.toHaveBeenCalled()
  await press('删除商机')
  await press('删除商机')
  expect(demandApi.delete).toHaveBeenCalledExactlyOnceWith('5')
  expect(leaveFor).toHaveBeenCalledExactlyOnceWith('/pagesContacts/index/demand/demand')
  expect([ask.mock.calls.length, toastState.toast.value?.text]).toEqual([2, '已删除，请返回列表'])
})
