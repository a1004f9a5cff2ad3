import { beforeEach, expect, it, vi } from 'vitest'
import { answerLost, serverWith } from '@/services/request/testing'
import { sendRequest, type HttpRequest } from '@/shell/http'
import { storedKeys } from '@/shell/storage'
import { store } from '@/store'
import { notePayment, openPayment } from './openPayments'

vi.mock('@/shell/http')

const check = vi.fn<(request: HttpRequest) => unknown>()
const minute = 60_000

const signIn = (userId: string) => store.commit('session/SET_SESSION', { userId, accessToken: 'a', status: 'authenticated' })

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2027-01-01T10:00:00Z') })
  localStorage.clear()
  check.mockReset().mockReturnValue({ data: { pay_status: 'no_pay' } })
  vi.mocked(sendRequest).mockImplementation(serverWith({ '/pay/check': check }))
  signIn('7')
})

it.each([
  ['the server has not heard of it', { data: { pay_status: 'no_pay' } }, 29, true, true],
  ['it takes too long', { data: { pay_status: 'no_pay' } }, 31, false, true],
  ['people review it', { data: { pay_status: 'pay_wait_audit' } }, 29, true, true],
  ['the server is out of reach', answerLost(), 29, true, true],
  ['the server is maintained', { code: 422 }, 29, true, true],
  ['it has arrived', { data: { pay_status: 'success' } }, 1, false, false],
  ['its order is closed', { data: { pay_status: 'closed' } }, 1, false, false],
  ['the server knows no such order', { code: 400, message: '订单不存在' }, 1, false, false],
])('waits for money or not when %s', async (_, answer, minutes, isOnline, isTransfer) => {
  check.mockReturnValue(answer)
  for (const [type, isOpen] of [['weixin', isOnline], [undefined, isTransfer]] as const) {
    localStorage.clear()
    const began = Date.now()
    notePayment(9, type)
    vi.setSystemTime(began + minutes * minute)
    expect(await openPayment()).toBe(isOpen ? 'expected' : undefined)
    expect(storedKeys().includes('tv:open-payments:v1:7')).toBe(isOpen)
  }
})

it.each(['weixin', undefined] as const)('keeps a payment by %s in mind that is said to have failed, for half an hour', async (type) => {
  const began = Date.now()
  notePayment(9, type)()
  expect(await openPayment()).toBe('doubtful')
  vi.setSystemTime(began + minute)
  notePayment(9, 'ali')
  expect(await openPayment()).toBe('expected')
  vi.setSystemTime(began + 32 * minute)
  expect(await openPayment()).toBeUndefined()
})

it('asks by the way in which it was paid, of a transfer by none', async () => {
  notePayment(9, 'ali')
  vi.setSystemTime(Date.now() + minute)
  notePayment(10)
  await openPayment()
  expect(check.mock.calls.map(([{ data }]) => data)).toEqual([{ order_id: 9, pay_type: 'ali' }, { order_id: 10 }])
})

it('belongs to the member, who finds it again after a sign-out', async () => {
  notePayment(9, 'ali')
  store.commit('session/CLEAR_SESSION')
  signIn('8')
  expect(await openPayment()).toBeUndefined()
  signIn('7')
  expect(await openPayment()).toBe('expected')
})
