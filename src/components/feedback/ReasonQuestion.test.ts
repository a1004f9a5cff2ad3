import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi, type MockInstance } from 'vitest'
import { h, reactive } from 'vue'
import AppLoginPopup from '@/components/auth/AppLoginPopup.vue'
import { feedback } from '@/services/feedback/feedback'
import { handleUnauthorized } from '@/services/lostSession'
import { pressBack, topPage } from '@/shell/pages/stack'
import { memoryHistory, openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import ReasonQuestion from './ReasonQuestion.vue'

vi.mock('@/shell/http')
vi.mock('@/services/tracking/autoTrack')

const state = reactive({ visible: true, busy: false })
let pages: TestPages
let ask: MockInstance<typeof feedback.confirm>

beforeEach(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  ask = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  Object.assign(state, { visible: true, busy: false })
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
  const onHidden = () => (state.visible = false)
  const guests = () => h(ReasonQuestion, { ...state, title: '温馨提示', placeholder: '请输入取消理由', onHidden })
  pages = await openPages({ below: () => null, guests }, { history: memoryHistory(['/below', '/guests']) })
  await flushPromises()
})

const reason = () => pages.wrapper.get('textarea')

async function back(): Promise<void> {
  await pressBack()
  await flushPromises()
}

it('closes at a back press, but asks before it loses a reason', async () => {
  await reason().setValue('名额已满')
  await back()
  expect([ask.mock.calls.length, state.visible, reason().element.value]).toEqual([1, true, '名额已满'])
  await pages.wrapper.get('.van-overlay').trigger('click')
  expect(state.visible).toBe(true)

  ask.mockResolvedValue(true)
  await back()
  expect([state.visible, topPage()?.route]).toEqual([false, 'guests'])
  state.visible = true
  await flushPromises()
  await back()
  expect([ask.mock.calls.length, state.visible, topPage()?.route]).toEqual([2, false, 'guests'])
})

it('keeps the reason while it is sent, and when the session has ended', async () => {
  await reason().setValue('名额已满')
  state.busy = true
  await back()
  expect([ask.mock.calls.length, topPage()?.route]).toEqual([0, 'guests'])

  await handleUnauthorized()
  state.busy = false
  await flushPromises()
  expect(pages.wrapper.getComponent(AppLoginPopup).props('modelValue')).toBe(true)
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '1' })
  await flushPromises()
  expect(reason().element.value).toBe('名额已满')
})
