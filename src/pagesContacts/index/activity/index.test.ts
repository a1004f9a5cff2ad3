import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { activityApi } from '@/services/activities/api'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { userApi } from '@/services/profile/userApi'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ActivityList from './index.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/components/auth/AppLoginPopup.vue', () => ({
  default: { props: ['modelValue'], template: '<p v-if="modelValue" class="login" />' },
}))

const detail = '/pagesContacts/index/activity/activityDetail'
const pay = '/pagesContacts/index/activity/pay'
const review = 'https://a.example/1'

let toast: MockInstance<typeof feedback.toast>

beforeEach(() => {
  vi.spyOn(navigation, 'push').mockResolvedValue()
  toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  store.commit('certification/RESET')
})

async function open(as: 'guest' | 'member', row: object = {}) {
  store.commit('session/SET_SESSION', as === 'member' ? { userId: '7', accessToken: 'a', status: 'authenticated' } : { status: 'anonymous' })
  const data = [{ id: 5, title: '年会', status_str: '状态', ...row }]
  vi.spyOn(activityApi, 'list').mockResolvedValue({ data: { data } } as never)
  const { wrapper } = await openPages({ activities: ActivityList })
  await flushPromises()
  const press = async (selector: string) => {
    await wrapper.get(selector).trigger('click')
    await flushPromises()
  }
  const outcome = () => [
    ...vi.mocked(navigation.push).mock.calls.flat(),
    ...toast.mock.calls.flat(),
    ...(wrapper.find('.login').exists() ? ['login'] : []),
  ]
  return { wrapper, press, outcome }
}

const action = '.action > button'

it.each([
  ['guest', { status: 'end', tweet_link: review }, ['/pages/index/openUrl', { url: review }]],
  ['guest', { status: 'finish' }, [detail, { id: 5 }]],
  ['guest', { status: 'wait' }, ['login']],
  ['member', { status: 'wait' }, [detail, { id: 5, isApply: true }]],
  ['guest', { status: 'wait_pay', currentApply: { id: 9 } }, ['login']],
  ['member', { status: 'wait_pay', currentApply: { id: 9 } }, [pay, { id: 9, type: 'activity' }]],
  ['member', { status: 'wait_pay' }, ['未找到待支付报名记录']],
  ['member', { status: 'full' }, []],
] as const)('a %s gets from the button of %j %j', async (as, row, expected) => {
  const { press, outcome } = await open(as, row)
  await press(action)
  expect(outcome()).toEqual(expected)
})

it.each(['end', 'audit'])('has nothing to do for "%s"', async (status) => {
  const { wrapper, press, outcome } = await open('member', { status })
  expect(wrapper.get(action).attributes()).toHaveProperty('disabled')
  // Where the taps of a disabled button end up.
  await press('.action')
  expect(outcome()).toEqual([])
})

it('asks again for another tab, and for the one that is shown only if it could not be read', async () => {
  const { wrapper } = await open('guest')
  const list = vi.mocked(activityApi.list)
  const [current, past] = wrapper.findAll('[role="tab"]')
  list.mockRejectedValueOnce(new Error('offline'))
  for (const tab of [past, current, current, current]) {
    await tab!.trigger('click')
    await flushPromises()
  }
  expect(list.mock.calls.map(([{ status }]) => status)).toEqual([1, 0, 0])
})

it.each([
  ['guest', {}, ['login']],
  ['member', { status: 1 }, ['请先完成认证']],
  ['member', { status: 2 }, ['/pagesContacts/index/userActivity/addActivityDefault']],
] as const)('lets a %s with the certification %j publish or not', async (as, certification, expected) => {
  const { press, outcome } = await open(as)
  vi.spyOn(userApi, 'certification').mockResolvedValue({ data: certification } as never)
  await press('.app-floating-button')
  expect(outcome()).toEqual(expected)
})
