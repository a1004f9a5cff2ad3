import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { store } from '@/store'
import { useActivityActions } from './useActivityActions'

vi.mock('@/services/navigation', () => ({ navigation: { push: vi.fn() } }))

const gate = vi.fn()
const { handleActivityAction, handleActivityParticipants } = useActivityActions(gate)

beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
})

const activity = (fields: object) => ({ id: 1, ...fields })
const folder = '/pagesContacts/index/activity'
it.each([
  ['sign up', () => handleActivityAction(activity({ status: 'wait' })), 'apply', { id: 1 }],
  [
    'pay',
    () => handleActivityAction(activity({ activity: { status: 'wait_pay', currentApplyId: 4 } })),
    'pay',
    { id: 4, type: 'activity' },
  ],
  ['see who comes', () => handleActivityParticipants({ id: 1 }), 'participant', { id: 1 }],
])('lets members %s', (_, act, page, query) => {
  act()
  expect(gate).toHaveBeenCalledOnce()
  expect(navigation.push).not.toHaveBeenCalled()
  gate.mock.lastCall![0]()
  expect(navigation.push).toHaveBeenCalledWith(`${folder}/${page}`, query)
})

it('looks at an activity again for a guest who has signed in for it', async () => {
  handleActivityAction(activity({ status: 'wait' }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '7' })
  gate.mock.lastCall![0]()
  expect(navigation.push).toHaveBeenCalledExactlyOnceWith(`${folder}/activityDetail`, { id: 1, isApply: true })
})

it('tells guests too why nothing can be done', () => {
  handleActivityAction(activity({ status: 'wait_pay' }))
  expect(feedback.toast).toHaveBeenCalledWith('未找到待支付报名记录')
  expect(gate).not.toHaveBeenCalled()
})
