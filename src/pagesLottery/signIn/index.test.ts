/*
 * Opens the real sign-in page in a memory history and works it as a guest would, with the request,
 * the toast and the relaunch replaced by spies. Each test sets the query and the profile through
 * open, presses buttons by their text and reads the dialogs by their h2 titles. The store is
 * shared by all tests, so the session is set before each one and the user state is reset after it.
 */
import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { activityApi } from '@/services/activities/api'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import type { UserProfile } from '@/services/profile/userApi'
import { ApiError } from '@/services/request/errors'
import { topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import SignIn from './index.vue'

vi.mock('@/services/tracking/appMonitor')
vi.mock('@/services/tracking/autoTrack')

const route = 'pagesLottery/signIn/index'
/**
 * The phone is empty on purpose: the form then has to fall back to the mobile number.
 */
const member = { name: '林晓彤', phone: '', mobile: '13800200001', icon: '' }
let page: VueWrapper

beforeEach(() => {
  vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(navigation, 'relaunch').mockResolvedValue()
  // The null position stands for a guest without a table.
  vi.spyOn(activityApi, 'lotterySignIn').mockResolvedValue({ data: { user: { lottery_code: '023', position: null } } } as never)
  store.commit('session/SET_SESSION', { accessToken: 't', userId: '7', status: 'authenticated' })
})

afterEach(() => {
  vi.useRealTimers()
  store.commit('user/RESET')
})

async function open(query: string, profile: UserProfile | null = member): Promise<void> {
  store.commit('user/SET_PROFILE', profile)
  const { wrapper } = await openPages({ [route]: SignIn }, { history: memoryHistory([`/${route}?${query}`]) })
  page = wrapper
  await flushPromises()
}

const dialogs = () => page.findAll('h2').map((title) => title.text())
/**
 * Waits, since a dialog can stay in the DOM for a while after the press that closes it.
 */
const closed = () => vi.waitFor(() => expect(dialogs()).toEqual([]))

async function press(text: string): Promise<void> {
  // Takes the last match where several buttons share a text.
  await page.findAll('button').findLast((button) => button.text() === text)!.trigger('click')
  await flushPromises()
}

it('asks whoever has signed in for the draw at once, but not again after a reload', async () => {
  await open('id=5&from=desk&fromLogin=true')
  expect(dialogs()).toEqual(['信息确认'])
  // The address has lost fromLogin, so a reload finds no sign to ask again.
  expect(topPage()!.url).toBe(`/${route}?id=5&from=desk`)
})

it('lets a guest sign in and go on', async () => {
  store.commit('session/CLEAR_SESSION')
  await open('id=5&from=desk', null)
  await press('签到')
  expect(dialogs()).toEqual([])
  expect(page.getComponent(AppLoginPopup).props()).toMatchObject({ modelValue: true, stayOnPage: true })
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  await vi.waitFor(() => expect(dialogs()).toEqual(['信息确认']))
})

it('fills in what the profile knows, but keeps what was typed before it came', async () => {
  await open('id=5&fromLogin=true', null)
  // Typed while the profile is still null; the profile that follows may fill the phone but not
  // this name.
  await page.get('input').setValue('林彤')
  store.commit('user/SET_PROFILE', member)
  await flushPromises()
  await press('签到')
  const form = { name: '林彤', phone: member.mobile, icon: '', activity_lottery_id: '5' }
  expect(activityApi.lotterySignIn).toHaveBeenCalledWith(form)
})

it.each([
  ['a blank name', { name: ' ' }, '请输入姓名'],
  ['a short number', { phone: '1380020000' }, '请输入正确的11位手机号码'],
  ['a number with a blank', { phone: ' 13800200001' }, '请输入正确的11位手机号码'],
])('sends nothing with %s', async (_, fields, fault) => {
  // A phone that isn't empty wins over the mobile number, so the faulty values do reach the check.
  await open('id=5&fromLogin=true', { ...member, ...fields })
  await press('签到')
  await closed()
  expect(feedback.toast).toHaveBeenCalledExactlyOnceWith(fault)
  expect(activityApi.lotterySignIn).not.toHaveBeenCalled()
})

it('shows the code until the guest has noted it, after a refusal too, and then leads home', async () => {
  // Refuses the first call; later ones get the answer from beforeEach.
  vi.mocked(activityApi.lotterySignIn).mockRejectedValueOnce(new ApiError('抽奖尚未开始'))
  await open('id=5&fromLogin=true', { name: '林晓彤' })
  await press('签到')
  expect(feedback.toast).toHaveBeenCalledWith('抽奖尚未开始')
  await closed()
  await press('签到')
  await press('签到')
  const [first, second] = vi.mocked(activityApi.lotterySignIn).mock.calls
  // The refusal has left the form as it was.
  expect(second).toEqual(first)
  expect(page.findAll('dd').map((value) => value.text())).toEqual(['023', '请联系现场工作人员'])

  // True means that the page has taken the back press for itself, so the code stays in view.
  expect(topPage()!.offer('backPress', 'member')).toBe(true)
  vi.useFakeTimers()
  await press('我知道了')
  // The way home opens 300 ms after the press: nothing at 299, the relaunch one millisecond later.
  vi.advanceTimersByTime(299)
  expect(navigation.relaunch).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(navigation.relaunch).toHaveBeenCalledWith('/pages/index/index')
})
