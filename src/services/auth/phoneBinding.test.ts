import { beforeEach, expect, it, vi } from 'vitest'
import { ApiError } from '@/services/request/errors'
import { sessionService } from '@/services/session'
import { sendRequest } from '@/shell/http'
import type { SessionRecord } from '@/store/modules/session'
import { loginErrorText } from './login'
import { bindPhone, phoneBindingRequirement, type BindType } from './phoneBinding'

vi.mock('@/shell/http')
const transport = vi.mocked(sendRequest)
const session = { userId: '7' } as SessionRecord
const proof = { mobile: '13800200001', code: '998877', stayOnPage: true }

let log: ReturnType<typeof vi.spyOn>
let completeLogin: ReturnType<typeof vi.spyOn>

function serve(answers: Record<string, object>): void {
  transport.mockImplementation(async ({ url }) => {
    const data = answers[url.replace('/front', '')] ?? { code: 200 }
    return { statusCode: 200, data, headers: {} }
  })
}

const sent = () =>
  transport.mock.calls.map(([{ url, headers, data }]) => ({
    url: url.replace('/front', ''),
    authorization: headers?.Authorization,
    data,
  }))

beforeEach(() => {
  transport.mockReset()
  log = vi.spyOn(console, 'info').mockImplementation(() => {})
  completeLogin = vi.spyOn(sessionService, 'completeLogin').mockResolvedValue(session)
  vi.stubGlobal('hostServices', {
    accountSignIn: {
      list: async () => [{ id: 'weixin' }, { id: 'apple' }],
      authorize: async () => ({ code: 'secret-wechat' }),
      signInWithApple: async () => ({
        authResult: { openid: 'apple-user' },
        appleInfo: { identityToken: 'secret-apple' },
      }),
    },
  })
})

it.each<[BindType, string, object]>([
  ['ios', '/apple/bind', { user: 'apple-user', identityToken: 'secret-apple' }],
  ['wx', '/wx/bind', { code: 'secret-wechat', client_type: 'app' }],
])('binds an account (%s) under the session of the number just proven', async (bindType, url, data) => {
  serve({ '/v2/auth/login': { code: 200, data: { token: 'fresh' } } })
  await expect(bindPhone({ ...proof, bindType })).resolves.toBe(session)
  expect(sent().map((request) => request.url)).toEqual(['/v2/auth/login', url])
  expect(sent()[1]).toEqual({ url, authorization: 'Bearer fresh', data })
  expect(completeLogin).toHaveBeenCalledWith(expect.anything(), 'phone-bind')
})

it('binds the refused WeChat account with its token alone', async () => {
  serve({})
  await bindPhone({ ...proof, bindType: 'wx-app', wxBindToken: 'secret-token' })
  expect(sent()).toMatchObject([{ url: '/v2/auth/login', data: { wx_bind_token: 'secret-token' } }])
  const missing = bindPhone({ ...proof, bindType: 'wx-app' })
  await expect(missing).rejects.toThrow('微信绑定凭证无效，请重新微信登录')
  expect(transport).toHaveBeenCalledOnce()
})

it('signs nobody in when the account cannot be bound, and logs how far it came without a secret', async () => {
  serve({
    '/v2/auth/login': { code: 200, data: { access_token: 'secret-session' } },
    '/wx/bind': { code: 400, message: '该账号已绑定其他手机号' },
  })
  await expect(bindPhone({ ...proof, bindType: 'wx' })).rejects.toThrow('该账号已绑定其他手机号')
  expect(completeLogin).not.toHaveBeenCalled()
  expect(log).toHaveBeenCalledExactlyOnceWith('[auth.phoneBinding]', {
    bindType: 'wx',
    success: false,
    stage: 'bindAccount',
    durationMs: expect.any(Number),
    error: { name: 'ApiError', code: 400, statusCode: 200 },
    responses: {
      smsLogin: { status: 200, code: 200, message: undefined },
      bindAccount: { status: 200, code: 400, message: '该账号已绑定其他手机号' },
    },
  })
})

it.each([
  ['weixin', 405, { bindType: 'wx-app', wxBindToken: 't' }],
  ['apple', 405, { bindType: 'ios' }],
  ['univerify', 405, { bindType: 'sms' }],
  ['sms', 405, { bindType: 'sms' }],
  ['weixin', 400, undefined],
] as const)('wants for %s, refused with %i, %j', (method, code, requirement) => {
  const refusal = new ApiError('请先绑定手机号码', { code, data: { data: { wx_bind_token: 't' } } })
  expect(phoneBindingRequirement(refusal, method)).toEqual(requirement)
  expect(JSON.stringify(log.mock.calls)).not.toContain('wx_bind_token')
})

it.each([
  ['请输入token', ''],
  ['请输入 Token！', ''],
  ['请输入token名称', '请输入token名称'],
  [' 验证码错误 ', '验证码错误'],
  ['  ', '登录失败'],
  ['Service Unavailable', '登录失败'],
])('shows "%s" as "%s"', (message, text) => {
  expect(loginErrorText({ message }, '登录失败')).toBe(text)
})
