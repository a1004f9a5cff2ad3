import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { homeApi } from '@/services/feed/homeApi'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { userApi } from '@/services/profile/userApi'
import { emit } from '@/shell/events'
import { openPages } from '@/shell/pages/testing'
import { toastState } from '@/shell/toast'
import { store } from '@/store'
import GoodNewList from './goodNewList.vue'

vi.mock('@/services/tracking/autoTrack')
vi.mock('@/components/auth/AppLoginPopup.vue', () => ({
  default: { props: ['modelValue'], template: '<p v-if="modelValue" class="login" />' },
}))

vi.mock('@/shell/pages/PageOverlay.vue', () => ({ default: { template: '<div><slot /></div>' } }))

const session = { userId: '7', accessToken: 'a', status: 'authenticated' } as const

beforeEach(() => {
  vi.spyOn(homeApi, 'homeFeed').mockResolvedValue({ data: { data: [{ id: 5, content: '灯' }] } } as never)
  store.commit('certification/RESET')
  store.commit('session/SET_SESSION', { status: 'anonymous' })
})

async function open() {
  const { wrapper } = await openPages({ news: GoodNewList })
  await flushPromises()
  return wrapper
}

it.each([
  ['a guest', undefined, ['login']],
  ['a member who is not certified', 1, ['需要认证后才可以发布']],
  ['a certified member', 2, ['/pagesGoodNews/index/addGoodNews']],
])('%s who wants to publish', async (_, status, expected) => {
  if (status) store.commit('session/SET_SESSION', session)
  vi.spyOn(userApi, 'certification').mockResolvedValue({ data: { status } } as never)
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  const confirm = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  const wrapper = await open()
  await wrapper.get('.app-floating-button').trigger('click')
  await flushPromises()
  const outcome = [
    ...push.mock.calls.flat(),
    ...confirm.mock.calls.map(([{ content }]) => content),
    ...(wrapper.find('.login').exists() ? ['login'] : []),
  ]
  expect(outcome).toEqual(expected)
})

it('tells a member whose certification cannot be read nothing of one that is missing', async () => {
  store.commit('session/SET_SESSION', session)
  vi.spyOn(userApi, 'certification').mockRejectedValue(new Error('offline'))
  const confirm = vi.spyOn(feedback, 'confirm')
  const wrapper = await open()
  await wrapper.get('.app-floating-button').trigger('click')
  await flushPromises()
  expect([toastState.toast.value?.text, confirm.mock.calls]).toEqual(['认证状态获取失败', []])
})

it('reads again once good news was published, not after other posts', async () => {
  vi.useFakeTimers()
  await open()
  for (const scopes of [['goods'], ['home', 'goodnews']] as const) {
    emit('content.lists.changed', { type: '', operation: 'publish', id: '', scopes })
  }
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  expect(homeApi.homeFeed).toHaveBeenCalledTimes(2)
})
