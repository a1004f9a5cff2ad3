import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { handleUnauthorized } from '@/services/lostSession'
import { navigation } from '@/services/navigation'
import { userApi } from '@/services/profile/userApi'
import { backPage, pushPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { openPerson } from './openPerson'

vi.mock('@/services/lostSession')

const said = vi.fn()
beforeEach(async () => {
  said.mockReset()
  vi.spyOn(feedback, 'toast').mockImplementation(said)
  vi.spyOn(navigation, 'push').mockImplementation(async (...page) => said(...page))
  store.commit('certification/RESET')
  await store.dispatch('session/completeLogin', { accessToken: 'token', userId: '7' })
})

const approved = async () => ({ code: 200, data: { status: 2 } }) as Awaited<ReturnType<typeof userApi.certification>>
const applied = async () => ({ code: 200, data: { status: 0 } }) as Awaited<ReturnType<typeof userApi.certification>>
const failing = () => Promise.reject(new Error('Bad Gateway'))

it.each([
  ['opens the card', approved, '9', ['/pagesUser/card/myCard', { id: '9' }]],
  ['tells of somebody without a card', approved, undefined, ['该用户暂未提供名片']],
  ['is for certified members', applied, '9', ['完成身份认证后可查看名片']],
  ['says why it can’t tell who is certified', failing, '9', ['认证状态获取失败']],
])('%s', async (_, certification, userId, expected) => {
  vi.spyOn(userApi, 'certification').mockImplementation(certification)
  await openPerson({ chatItemId: '', userId })
  expect(said.mock.calls).toEqual([expected])
})

it('leaves those in peace who have left meanwhile', async () => {
  vi.spyOn(userApi, 'certification').mockImplementation(async () => {
    await backPage()
    return approved()
  })
  await openPages({ home: { render: () => null }, assistant: { render: () => null } })
  await pushPage('/assistant')
  await openPerson({ chatItemId: '', userId: '9' })
  expect(said).not.toHaveBeenCalled()
})

it('asks those to sign in whose session has ended', async () => {
  await store.dispatch('session/clear')
  await openPerson({ chatItemId: '', userId: '9' })
  expect(handleUnauthorized).toHaveBeenCalled()
  expect(said).not.toHaveBeenCalled()
})
