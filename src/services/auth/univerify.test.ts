import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { runOneClickLogin } from './univerify'

const carrier = { preLogin: vi.fn(), signIn: vi.fn(), close: vi.fn() }
const never = () => new Promise(() => {})

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('hostServices', { oneClickSignIn: carrier })
  carrier.preLogin.mockReset().mockResolvedValue({})
  carrier.signIn.mockReset().mockResolvedValue({ authResult: { openId: 'o', accessToken: 't' } })
  carrier.close.mockReset().mockResolvedValue({})
})

afterEach(() => vi.useRealTimers())

it("exchanges the carrier's word phase by phase, and closes its page", async () => {
  const phases: string[] = []
  const exchange = vi.fn(async () => 'session')
  const onPhase = (phase: string) => phases.push(phase)
  await expect(runOneClickLogin(exchange, { onPhase })).resolves.toBe('session')
  expect(phases).toEqual(['preLogin', 'authorize', 'exchange'])
  expect(exchange).toHaveBeenCalledWith({ openid: 'o', access_token: 't' })
  expect(carrier.close).toHaveBeenCalledOnce()
})

it('runs once at a time, and again after a failure', async () => {
  const refusal = Object.assign(new Error('请先绑定手机号码'), { code: 405 })
  const first = runOneClickLogin(() => Promise.reject(refusal))
  await expect(runOneClickLogin(never)).rejects.toThrow('一键登录正在进行中，请稍后重试')
  await expect(first).rejects.toBe(refusal)
  expect(carrier.close).toHaveBeenCalledOnce()
  await expect(runOneClickLogin(async () => 1)).resolves.toBe(1)
})

it.each<[string, () => void, number, string]>([
  ['never prepares', () => carrier.preLogin.mockImplementation(never), 15_000, '预登录失败(timeout)：操作超时，请重试或使用短信验证码登录'],
  ['never answers', () => carrier.signIn.mockImplementation(never), 120_000, '一键登录失败(timeout)：操作超时，请重试或使用短信验证码登录'],
  ['answers half', () => carrier.signIn.mockResolvedValue({ openid: 'o' }), 0, '一键登录失败：一键登录未返回完整授权凭证，请重试'],
])('gives up on a carrier that %s', async (_, arrange, time, message) => {
  arrange()
  const outcome = expect(runOneClickLogin(never)).rejects.toThrow(message)
  await vi.advanceTimersByTimeAsync(time)
  await outcome
})
