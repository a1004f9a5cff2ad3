import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { emit } from '@/shell/events'
import { authorizeWechat } from './wechat'

const accounts = { list: vi.fn(), authorize: vi.fn() }

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('hostServices', { accountSignIn: accounts })
  accounts.list.mockReset().mockResolvedValue([{ id: 'weixin' }])
  accounts.authorize.mockReset().mockResolvedValue({ code: 'c' })
})

afterEach(() => vi.useRealTimers())

it('counts a member who comes back without an answer as one who cancelled', async () => {
  accounts.authorize.mockReturnValue(new Promise(() => {}))
  const outcome = expect(authorizeWechat()).rejects.toThrow('已取消微信登录')
  emit('app.foreground')
  await vi.advanceTimersByTimeAsync(1400)
  emit('app.foreground')
  await vi.advanceTimersByTimeAsync(1500)
  await outcome
})

it('takes an answer that comes soon after the member', async () => {
  accounts.authorize.mockReturnValue(
    new Promise((resolve) => setTimeout(() => resolve({ code: 'c' }), 1000)),
  )
  const credential = authorizeWechat()
  emit('app.foreground')
  await vi.advanceTimersByTimeAsync(3000)
  await expect(credential).resolves.toEqual({ code: 'c', client_type: 'app' })
})

it.each<[string, () => void, string]>([
  ['a phone without WeChat', () => accounts.list.mockResolvedValue([]), '当前设备未提供微信登录服务'],
  ['an unreadable list', () => accounts.list.mockRejectedValue(undefined), '获取微信登录服务失败'],
  ['a silent failure', () => accounts.authorize.mockRejectedValue(undefined), '微信授权失败'],
  ['an answer without a code', () => accounts.authorize.mockResolvedValue({}), '微信授权未返回有效凭证，请重试'],
  ['no answer', () => accounts.authorize.mockResolvedValue(null), '微信授权未返回有效凭证，请重试'],
])('fails with %s', async (_, arrange, message) => {
  arrange()
  await expect(authorizeWechat()).rejects.toThrow(message)
})
