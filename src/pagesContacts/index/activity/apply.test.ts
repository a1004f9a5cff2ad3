import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import AppWheelPopup from '@/components/form/AppWheelPopup.vue'
import { answerLost, serverWith, type Answers } from '@/services/request/testing'
import { on } from '@/shell/events'
import { sendRequest } from '@/shell/http'
import { pressBack, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import Apply from './apply.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')
vi.mock('@/shell/http')

const payPage = 'pagesContacts/index/activity/pay'
const ownPage = 'pagesContacts/index/activity/activityDetail'

let pages: TestPages
let answers: Answers
let terms: object
let activity: object
const apply = vi.fn<(body: unknown) => unknown>()
const charge = vi.fn<(body: unknown) => unknown>()
const changed = vi.fn()

on('updateActivity', changed)

beforeEach(() => {
  vi.clearAllMocks()
  sessionStorage.clear()
  store.commit('user/RESET')
  store.commit('user/SET_PROFILE', { id: 5, name: ' 周嘉宁 ', company: { company_name: '嘉禾', job_name: '总经理' } })
  terms = { price: '99.00', begin_at: '2026-05-01 09:30:00', is_deductible: 1, deductible_amount: 4.35 }
  activity = { id: 8, status: 'wait', title: '茶会', user: { name: '陈国栋' } }
  answers = {
    '/user/balance/detail': () => ({ data: { balance: { total_tavlo: '5000' }, rule: [{ value: 100 }] } }),
    '/content/detail/8': () => ({ data: { ...activity, activity: terms } }),
    '/activity/apply/charge': ({ data }) => charge(data),
    '/activity/apply/add': ({ data }) => apply(data),
  }
  charge.mockImplementation((body) => ({
    data: { pay_price: (body as { tavlo_val: string }).tavlo_val === '435' ? '94.65' : '99.00' },
  }))
  apply.mockReturnValue({ data: { id: 31 } })
  vi.mocked(sendRequest).mockImplementation(serverWith(answers))
})

async function open(query = '?id=8', ...below: string[]): Promise<void> {
  const history = memoryHistory(['/home', ...below, `/apply${query}`])
  const others = { home: () => null, [payPage]: () => null, [ownPage]: () => null }
  pages = await openPages({ apply: Apply, ...others }, { history })
  await flushPromises()
}

async function press(name: string): Promise<void> {
  await pages.wrapper.findAll('button').find((button) => button.text().endsWith(name))!.trigger('click')
  await flushPromises()
}

const text = () => pages.wrapper.text()
const toast = () => toastState.toast.value?.text
const shown = () => topPage()!.url
const filled = { content_id: '8', name: '周嘉宁', company_name: '嘉禾', job: '总经理', group: '' }

it('signs up for what is free', async () => {
  Object.assign(terms, { price: '0.00', group: '早场,晚场' })
  await open()
  expect(text()).toContain('2026/05/01 09:30 · 陈国栋')
  expect(text()).not.toContain('可用Tavlo值')
  pages.wrapper.getComponent(AppWheelPopup).vm.$emit('confirm', [{ text: '晚场', value: '晚场' }])
  await press('报名')
  expect(apply.mock.lastCall).toEqual([{ ...filled, group: '晚场', tavlo_val: '' }])
  expect([charge.mock.calls.length, text()]).toEqual([0, expect.stringContaining('请查看活动详情，按时参加。')])
  await press('确定')
  expect([shown(), changed.mock.calls.length]).toEqual(['/home', 1])
})

it('says at once whom the activity is for', async () => {
  await open()
  expect(text()).not.toContain('报名条件')
  Object.assign(terms, { apply_user_type: 2 })
  await open()
  expect(text()).toContain('报名条件：已认证用户')
})

it('leads to the payment, and back from there to where the member came from', async () => {
  await open()
  await press('报名￥99.00')
  expect([shown(), apply.mock.lastCall]).toEqual([`/${payPage}?id=31&type=activity`, [{ ...filled, tavlo_val: '' }]])
  await pressBack()
  expect(shown()).toBe('/home')
})

it('takes points for a part of the fee', async () => {
  await open()
  charge.mockReturnValueOnce({ code: 400, message: '余额已变化' })
  await press('可用Tavlo值435抵金额4.35元')
  expect([toast(), pages.wrapper.get('[role=checkbox]').attributes('aria-checked')]).toEqual(['余额已变化', 'false'])
  await press('可用Tavlo值435抵金额4.35元')
  await press('报名￥94.65')
  expect(apply.mock.lastCall).toEqual([{ ...filled, tavlo_val: '435' }])
})

it.each([
  [0, 'Tavlo人脉用户', '请输入真实姓名'],
  [1, ' ', '请输入公司名称'],
  [2, '', '请输入职位'],
])('doesn’t sign up while field %i says “%s”', async (field, value, expected) => {
  await open()
  await pages.wrapper.findAll('input')[field]!.setValue(value)
  await press('报名￥99.00')
  expect([toast(), apply.mock.calls]).toEqual([expected, []])
})

it('fills in a profile that arrives late, but not over what was typed', async () => {
  store.commit('user/RESET')
  await open()
  const [name, company] = pages.wrapper.findAll('input')
  await name!.setValue('周小姐')
  store.commit('user/SET_PROFILE', { name: '周嘉宁', company: { company_name: '嘉禾' } })
  await flushPromises()
  expect([name!.element.value, company!.element.value]).toEqual(['周小姐', '嘉禾'])
})

it.each([
  ['a lost answer', answerLost(), 'wait_pay', `/${payPage}?id=44&type=activity`],
  ['the refusal of a second sign-up', { code: 400, message: '您已报名' }, 'wait_pay', `/${payPage}?id=44&type=activity`],
  ['a refusal of somebody who had once signed up', { code: 400, message: '报名过于频繁' }, 'wait', '/apply?id=8'],
  ['a refusal of somebody who now comes too late', { code: 400, message: '名额已满' }, 'end', '/apply?id=8'],
])('goes on from %s to where the application stands', async (_, answer, status, expected) => {
  await open()
  apply.mockImplementation(() => {
    Object.assign(activity, { status, currentApply: { id: 44 } })
    return answer
  })
  await press('报名￥99.00')
  expect(shown()).toBe(expected)
})

it('says why there is no form without an activity', async () => {
  await open('')
  expect(text()).toContain('报名信息加载失败缺少活动参数')
})

it('leads to the payment whoever signed up on another phone, or before a reload', async () => {
  Object.assign(activity, { status: 'wait_pay', currentApply: { id: 44 } })
  await open()
  expect(shown()).toBe(`/${payPage}?id=44&type=activity`)
})

it.each([
  ['elsewhere', []],
  ['the activity itself', [`/${ownPage}?id=8`]],
])('shows how things stand to whoever comes too late from %s', async (_, below) => {
  Object.assign(activity, { status: 'end', status_str: '已结束' })
  await open('?id=8', ...below)
  expect([shown(), toast()]).toEqual([`/${ownPage}?id=8`, '已结束'])
  await pressBack()
  expect(shown()).toBe('/home')
})

it('looks for a publisher whom the activity doesn’t name, again if need be', async () => {
  Object.assign(activity, { user: null, user_id: 3 })
  await open()
  answers['/circle/user/detail'] = ({ data }) => ({ data: { name: `会员${(data as { user_id: string }).user_id}` } })
  await press('发布者信息加载失败，点击重试')
  expect(text()).toContain('09:30 · 会员3')
})
