import { beforeEach, expect, it, vi } from 'vitest'
import { ApiError } from '@/services/request/errors'
import { authApi } from './api'
import { checkWechatBinding, summarizeForLog } from './wechatBinding'

const malformed = '微信绑定状态返回异常，请稍后重试'
let log: string[]

beforeEach(() => {
  log = []
  vi.spyOn(console, 'log').mockImplementation((line) => void log.push(line))
})

const answerWith = (data: unknown) =>
  vi.spyOn(authApi, 'wxBindCheck').mockResolvedValue({ code: 200, data } as never)

it.each([
  [{ is_bind_wx_app: 0, is_bind_wx_mini: '1' }, true],
  [{ is_bind_wx_app: false, is_bind_wx_mini: 0 }, false],
  [{ is_bound: 0, is_bind: 1 }, false],
  [{ is_bound: null, is_bind: '1' }, true],
  [true, true],
  ['0', false],
])('reads %j as %s', async (data, isBound) => {
  answerWith(data)
  await expect(checkWechatBinding()).resolves.toBe(isBound)
})

it.each([[{ is_bind_wx_app: 0 }], [{ is_bind_wx_app: null, is_bound: 1 }], [{ is_bound: 'true' }], [2], [undefined]])(
  'does not guess from %j',
  async (data) => {
    answerWith(data)
    await expect(checkWechatBinding()).rejects.toThrow(malformed)
  },
)

it('takes a certain refusal for an answer, and no other', async () => {
  const check = vi.spyOn(authApi, 'wxBindCheck')
  check.mockRejectedValueOnce(new ApiError('请先绑定', { code: 405 }))
  await expect(checkWechatBinding()).resolves.toBe(false)
  check.mockRejectedValueOnce(new ApiError('服务器错误', { code: 500 }))
  await expect(checkWechatBinding()).rejects.toThrow('服务器错误')
})

it('logs the shape of an answer without its texts', async () => {
  answerWith({ is_bound: 1, openid: 'oX12' })
  await checkWechatBinding()
  expect(log.join()).toContain('"openid":"[string:4]"')
  expect(log.join()).not.toContain('oX12')
  const rows = [{ id: 1, a: { b: { c: {} } } }, { id: 2 }]
  expect(summarizeForLog(rows)).toEqual({ type: 'array', length: 2, first: { id: 1, a: { b: '[object]' } } })
  const many = Object.fromEntries(Array.from({ length: 25 }, (_, key) => [`k${key}`, key]))
  expect(Object.keys(summarizeForLog(many) as object)).toHaveLength(20)
})
