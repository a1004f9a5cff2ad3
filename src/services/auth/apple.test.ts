/*
 * Runs the Apple sign-in against a stubbed phone service and checks which token is taken, which
 * answers are incomplete and which text a failure gets. The clock is fake, so the waits pass at
 * once. The phone answers completely unless a case replaces that answer.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ShellError } from '@/shell/errors'
import { emit } from '@/shell/events'
import { authorizeApple } from './apple'

const signInWithApple = vi.fn()
const complete = { authResult: { openid: 'o', access_token: 'a' }, appleInfo: { identityToken: 'i' } }

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('hostServices', { accountSignIn: { signInWithApple } })
  signInWithApple.mockReset().mockResolvedValue(complete)
})
afterEach(() => vi.useRealTimers())

it.each([
  [{}, complete, 'i'],
  [{ forBinding: true }, complete, 'a'],
  [{ forBinding: true }, { ...complete, authResult: { openid: 'o' } }, 'i'],
])('reads with %j from %j the token "%s"', async (options, answer, identityToken) => {
  // Both tokens are present in the first two rows, so the result shows the choice: "a" for
  // binding, "i" otherwise or when the access token is missing.
  signInWithApple.mockResolvedValue(answer)
  expect(await authorizeApple(options)).toEqual({ user: 'o', identityToken })
})

it.each([undefined, { authResult: { openid: 'o' } }, { ...complete, authResult: null }])(
  'takes %j for no credential',
  async (answer) => {
    signInWithApple.mockResolvedValue(answer)
    await expect(authorizeApple()).rejects.toThrow('Apple登录未返回完整授权凭证，请重试')
  },
)

it.each([
  [{ errCode: 1001, errMsg: 'error 1001' }, '已取消Apple登录'],
  [new Error('AuthorizationError error 1001.'), '已取消Apple登录'],
  [new Error('AuthorizationError error 1000.'), 'Apple授权失败，请重试'],
  [new ShellError('login:fail', '此设备不支持该登录方式'), '此设备不支持该登录方式'],
  [undefined, 'Apple授权失败，请重试'],
])('says after %o "%s"', async (failure, text) => {
  signInWithApple.mockRejectedValue(failure)
  await expect(authorizeApple()).rejects.toThrow(text)
})

it.each([
  ['soon after the member has come back', () => emit('app.foreground'), 1500, '已取消Apple登录'],
  ['after two minutes at the latest', () => {}, 120_000, '操作超时'],
])('gives up on a phone that never answers %s', async (_case, arrange, time, text) => {
  signInWithApple.mockReturnValue(new Promise(() => {}))
  // The expectation is attached before the clock moves; otherwise the rejection would come while
  // nobody handles it.
  const outcome = expect(authorizeApple()).rejects.toThrow(text)
  // Lets pending promises run, so that the phone has been asked before the return to the app is
  // announced.
  await vi.advanceTimersByTimeAsync(0)
  arrange()
  await vi.advanceTimersByTimeAsync(time)
  await outcome
})
