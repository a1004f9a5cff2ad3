import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { circleUserApi, type InvitationRow } from '@/services/people/api'
import type { ApiResult } from '@/services/request/client'
import { openPages, type TestPages } from '@/shell/pages/testing'
import { store } from '@/store'
import InvitationPage from './index.vue'

vi.mock('@/services/people/api')
vi.mock('@/services/tracking/autoTrack')

const answer = <T>(data: T) => ({ code: 200, data }) as ApiResult<T>
const { inviteRegistered, inviteStats, inviteWaiting } = vi.mocked(circleUserApi)
const done: InvitationRow = { id: 5, user: { id: 5, name: '陈国栋' } }

let pages: TestPages

beforeEach(async () => {
  vi.stubGlobal('IntersectionObserver', class { observe() {} disconnect() {} })
  inviteRegistered.mockReset().mockResolvedValue(answer([done]))
  inviteStats.mockReset().mockResolvedValue(answer({ invite_count: 3 }))
  await store.dispatch('session/completeLogin', { accessToken: 't', userId: '3' })
  pages = await openPages({ invitations: InvitationPage })
  await flushPromises()
})

afterEach(() => pages.wrapper.unmount())

const names = () => pages.wrapper.findAll('li b').map((name) => name.text())

it('shows nobody of another state while the chosen one is being read', async () => {
  expect(names()).toEqual(['陈国栋'])
  let arrive = (_: ApiResult<InvitationRow[]>) => {}
  inviteWaiting.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  await pages.wrapper.findAll('[role="tab"]')[1]!.trigger('click')
  expect(names()).toEqual([])
  arrive(answer([{ tourist_id: 'abc12345' }]))
  await flushPromises()
  expect(names()).toEqual(['游客2345'])
})

it('shows everybody again as soon as the search is erased', async () => {
  const input = pages.wrapper.get('input')
  await input.setValue('林')
  expect(inviteRegistered).toHaveBeenCalledTimes(1)
  await pages.wrapper.get('form').trigger('submit')
  await input.setValue('')
  expect(inviteRegistered.mock.calls.map(([{ keyword }]) => keyword)).toEqual(['', '林', ''])
})
