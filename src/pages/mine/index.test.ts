import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { friendRequestState } from '@/services/notices/friendRequests'
import { serverWith, type Answers } from '@/services/request/testing'
import { sendRequest } from '@/shell/http'
import { backPage, pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import Mine from './index.vue'

vi.mock('@/shell/http')
vi.mock('@/shell/elementSize', () => ({ useElementSize: () => elementSize }))
vi.mock('vant/es/style/base.css', () => ({}))
vi.mock('vant/es/overlay/index.css', () => ({}))
vi.mock('vant/es/popup/index.css', () => ({}))

const elementSize = vi.hoisted(() => ({ value: { width: 0, height: 0 } }))
const tagsOf = (count: number) => Array.from({ length: count }, (_, index) => ({ identity_name: `标签${index}` }))

async function open(answers: Answers = {}) {
  vi.mocked(sendRequest).mockReset().mockImplementation(serverWith(answers))
  const { wrapper } = await openPages({ 'pages/mine/index': Mine, other: () => null })
  await flushPromises()
  const press = (text: string) => {
    const button = wrapper.findAll('button').find((button) => button.text().startsWith(text))
    return button!.trigger('click')
  }
  return { wrapper, press }
}

const signIn = () => store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
let push: ReturnType<typeof vi.spyOn>

beforeEach(async () => {
  await store.dispatch('session/clear')
  store.commit('user/RESET')
  store.commit('app/SET_BOOTSTRAPPED', true)
  push = vi.spyOn(navigation, 'push').mockResolvedValue()
})

it('a guest can only give feedback, and is asked to sign in for all else but the rankings', async () => {
  const { wrapper, press } = await open()
  expect(wrapper.get('.mine').text()).toMatch(/点击登录登录后享受更多功能.*Tavlo值--.*引荐人累计排名--/)
  const isAsked = () => wrapper.findComponent({ name: 'AppLoginPopup' }).props('modelValue')
  await press('Tavlo币')
  await press('意见反馈')
  expect([isAsked(), push.mock.calls]).toEqual([false, [['/pagesUser/feedback/feedback']]])
  await press('人脉圈')
  expect([isAsked(), push.mock.calls.length]).toEqual([true, 1])
})

it('opens what a guest had tapped once they have signed in', async () => {
  const { wrapper, press } = await open()
  await press('我的勋章')
  await signIn()
  await flushPromises()
  expect(wrapper.findComponent({ name: 'AppLoginPopup' }).props('modelValue')).toBe(false)
  expect(push.mock.calls).toEqual([['/pagesHome/honor/honor']])

  await store.dispatch('session/clear')
  await press('点击登录')
  await signIn()
  await flushPromises()
  expect(push).toHaveBeenCalledTimes(1)
})

it('shows a member what the newest records tell, and zeros as numbers', async () => {
  const profile = { name: '周嘉宁', mobile: '138', is_auth: 1 }
  const center = { company: { company_name: '云帆' }, is_auth: 0, balance: { total_tavlo: 0 }, tavlo_ranking: { sort: 3 } }
  await signIn()
  const { wrapper, press } = await open({
    '/v2/user/detail': () => ({ data: profile }),
    '/user/center/info': () => ({ data: center }),
  })
  const text = () => wrapper.get('.mine').text()
  expect(text()).toMatch(/周嘉宁云帆联系电话：138编辑主页.*Tavlo值0Tavlo币--Tavlo值年度排名3/)
  expect(wrapper.find('.badge').exists()).toBe(false)
  await press('Tavlo币')
  await press('编辑主页')
  expect(push.mock.calls).toEqual([
    ['/pagesUser/wallet/myTavlocoin'],
    ['/pagesUser/setting/userInfoPageOnlyOne', { type: 'mine' }],
  ])
})

it.each([
  [6, 80, []],
  [7, 40, []],
  [7, 80, ['展开', '收起']],
])('%i identity tags, %i pixels high, can be folded by %j', async (count, height, texts) => {
  elementSize.value = { width: 300, height }
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(18)
  await signIn()
  const { wrapper } = await open({ '/user/center/info': () => ({ data: { identifies: tagsOf(count) } }) })
  expect(wrapper.findAll('.tag')).toHaveLength(count)
  expect(wrapper.get('.name').text()).toBe('Tavlo用户')
  const seen: string[] = []
  for (const toggle of wrapper.findAll('.toggle')) {
    seen.push(toggle.text())
    await toggle.trigger('click')
    seen.push(toggle.text())
  }
  expect(seen).toEqual(texts)
})

it.each([
  [0, '新好友'],
  [99, '新好友99'],
  [100, '新好友99+'],
])('%i friend requests show as "%s"', async (count, text) => {
  const { wrapper } = await open()
  friendRequestState.count = count
  await flushPromises()
  expect(wrapper.findAll('.entry').map((entry) => entry.text())).toContain(text)
})

it('reads the records once at a sign-in, and says when they do not come', async () => {
  const { wrapper } = await open({ '/user/center/info': () => ({ code: 500, message: '服务器忙' }) })
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  await signIn()
  await flushPromises()
  expect(vi.mocked(sendRequest).mock.calls.filter(([{ url }]) => url.includes('/user/center/info'))).toHaveLength(1)
  expect(toast.mock.calls).toEqual([['服务器忙']])
  expect(wrapper.text()).not.toContain('正在更新个人资料')
})

it('shows newer points when the member is back, though the first calls are still under way', async () => {
  let total_tavlo = 10
  await signIn()
  const { wrapper } = await open({
    '/user/center/info': () => ({ data: { balance: { total_tavlo } } }),
    '/user/permission': () => new Promise(() => {}),
  })
  expect(wrapper.text()).toContain('Tavlo值10')
  await pushPage('/other')
  total_tavlo = 50
  await backPage()
  await flushPromises()
  expect(wrapper.text()).toContain('Tavlo值50')
})
