// @vitest-environment node
import { describe, expect, it, vi } from 'vitest'
import { startBackend } from '../testing'

const minute = 60_000
const newNumber = '13911112222'

async function requestCode(backend: ReturnType<typeof startBackend>, mobile = newNumber) {
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  await backend.guest.post('/sms/send', { mobile, type: 3 })
  return /code is (\d{6})/.exec(String(log.mock.lastCall?.[0]))?.[1] ?? ''
}

describe('signing in with an SMS code', () => {
  it('signs a new number up once, with the inviter whose link the guest opened', async () => {
    const backend = startBackend()
    const code = await requestCode(backend)
    await backend.guest.post('/user/invite/record/scan', { tourist_id: 'g1', invite_user_id: '4' })

    const body = { mobile: newNumber, code, tourist_id: 'g1' }
    const signedIn = await backend.guest.post('/v2/auth/login', body)
    expect(signedIn).toMatchObject({ code: 200, data: { token_type: 'Bearer' } })

    const member = backend.clientWith(signedIn.data.access_token)
    expect((await member.get('/user/center/info')).data.inviteUser).toMatchObject({ id: 4 })
    expect((await member.get('/v2/user/check')).data).toEqual({ need_type_in_info: true })
    const again = await backend.guest.post('/v2/auth/login', { mobile: newNumber, code: '123456' })
    expect(again.data.user_id).toBe(signedIn.data.user_id)
  })

  it('refuses codes that are wrong, used or expired', async () => {
    const backend = startBackend()
    const signIn = (code: string) => backend.guest.post('/v2/auth/login', { mobile: newNumber, code })
    const code = await requestCode(backend)
    const wrong = code === '000000' ? '000001' : '000000'

    expect((await signIn(wrong)).message).toBe('验证码错误，请重新输入')
    expect((await signIn(code)).code).toBe(200)
    expect((await signIn(code)).message).toBe('验证码已使用，请重新获取')

    const later = await requestCode(backend, '13911113333')
    backend.wait(6 * minute)
    const expired = await backend.guest.post('/v2/auth/login', { mobile: '13911113333', code: later })
    expect(expired).toMatchObject({ code: 400, message: '验证码已过期，请重新获取' })
  })

  it('tells existing and new numbers apart before it sends a code', async () => {
    const { guest } = startBackend()
    expect((await guest.post('/sms/send', { mobile: newNumber, type: 1 })).code).toBe(400)
    expect((await guest.post('/sms/send', { mobile: '13800200001', type: 3 })).code).toBe(400)
    const known = await guest.get('/v2/auth/login/check/user?mobile=13800200001')
    expect(known.data).toEqual({ user_exists: 1 })
  })
})

describe('signing in with an account of another service', () => {
  it('binds an unknown WeChat account to a mobile number with a token that works once', async () => {
    const { guest } = startBackend()
    const refused = await guest.post('/v2/auth/wx/login', { code: 'wx:ann', client_type: 'app' })
    expect(refused.code).toBe(405)

    const { wx_bind_token } = refused.data
    const proof = { mobile: '13800200005', code: '123456', wx_bind_token }
    const bound = await guest.post('/v2/auth/login', proof)
    const signedIn = await guest.post('/v2/auth/wx/login', { code: 'wx:ann', client_type: 'app' })
    expect(signedIn.data.user_id).toBe(bound.data.user_id)

    const second = await guest.post('/v2/auth/login', { ...proof, mobile: '13800200006' })
    expect(second.message).toBe('微信绑定凭证已失效，请重新微信登录')
  })

  it('binds an Apple account under the session of the number that was just proven', async () => {
    const backend = startBackend()
    const apple = { user: 'bob', identityToken: 'apple:bob' }
    expect((await backend.guest.post('/v2/auth/apple/login', apple)).code).toBe(405)

    const member = await backend.as('13800200005')
    await member.post('/apple/bind', apple)
    const signedIn = await backend.guest.post('/v2/auth/apple/login', apple)
    expect(signedIn.data.user_id).toBe(member.id)

    const other = await backend.as('13800200006')
    expect((await other.post('/apple/bind', apple)).message).toBe('该账号已绑定其他手机号')
  })

  it.each([
    ['a number', { access_token: 'uni:13800200005' }, 200],
    ['a card without its number', { access_token: 'uni:' }, 405],
    ['a made-up proof', { access_token: '13800200005' }, 400],
  ])('answers a one-click sign-in with %s', async (_, body, code) => {
    const { guest } = startBackend()
    expect((await guest.post('/v2/auth/uni/login', { openid: 'o', ...body })).code).toBe(code)
  })
})

describe('a session', () => {
  it('is renewed once its token has expired, and the old token is worthless then', async () => {
    const backend = startBackend()
    const old = await backend.as('zhoujianing')
    backend.wait(8 * 24 * 60 * minute)
    expect((await old.get('/v2/user/detail')).code).toBe(401)

    const renewed = await old.post('/v2/auth/refresh')
    const member = backend.clientWith(renewed.data.access_token)
    expect((await member.get('/v2/user/detail')).data.id).toBe(old.id)
    expect((await old.post('/v2/auth/refresh')).code).toBe(401)
  })

  it('ends when the member signs out', async () => {
    const backend = startBackend()
    const member = await backend.as('zhoujianing')
    await member.post('/v2/auth/logout')
    expect((await member.get('/v2/user/detail')).code).toBe(401)
  })

  it('is asked for with 402 when there is none', async () => {
    const { guest } = startBackend()
    expect(await guest.get('/v2/user/detail')).toMatchObject({ code: 402, message: '请先登录' })
  })
})
