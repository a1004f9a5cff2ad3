import { formApi } from '@/services/catalog/api'
import type { PushDevice } from '@/services/profile/userApi'
import { requestClient, type CallOptions } from '@/services/request/client'
import { untilAnswered } from '@/services/request/lostAnswer'
import { postWithInvitation } from '@/services/share/invitation'
import type { Fields, Numeric } from '@/services/values/fields'

interface Authorized {
  /** Of a sign-in that has just succeeded but isn't the app's session yet, or of a session that was. */
  authorization?: string
}

/** Whether the member can sign in with WeChat; the flag also comes bare. */
type WechatBinding = Fields<
  Record<'is_bind_wx_app' | 'is_bind_wx_mini' | 'is_bound' | 'is_bind' | 'bound', Numeric>
>

/** A refusal here is the answer to a sign-in, not the end of a session. */
const ownSession: CallOptions = { skipAuthRefresh: true }

function postWithAuthorization(path: string, body: object | undefined, { authorization }: Authorized = {}) {
  const headers = authorization ? { Authorization: authorization } : undefined
  return requestClient.post(path, body, { ...ownSession, headers })
}

/** Signing in and out, and binding accounts of other services. */
export const authApi = {
  /** Type 1 is for members, 3 for those who are none yet. */
  sendCode: (mobile: string, type: 1 | 3 = 1) =>
    formApi.sendSms({ mobile, type }, ownSession),
  checkUser: (mobile: string) =>
    requestClient.get<Fields<{ user_exists: Numeric }> | null>(
      '/v2/auth/login/check/user',
      { mobile },
      ownSession,
    ),
  phoneLogin: (body: { mobile: string; code: string; wx_bind_token?: string }) =>
    postWithInvitation('/v2/auth/login', body),
  weixinLogin: (body: { code: string; client_type: 'app' }) =>
    postWithInvitation('/v2/auth/wx/login', body),
  weixinPhoneLogin: (body: { login_code: string; phone_code: string; client_type: 'mini' }) =>
    postWithInvitation('/v2/auth/wx/phone/login', body),
  univerifyLogin: (body: { openid: string; access_token: string }) =>
    postWithInvitation('/v2/auth/uni/login', body),
  appleLogin: (body: { user: string; identityToken: string }) =>
    postWithInvitation('/v2/auth/apple/login', body),
  huaweiLogin: (phoneCode: string) =>
    postWithInvitation(
      '/v2/auth/huawei/login',
      { phone_code: phoneCode },
      { omitAuthorization: true },
    ),
  bindWx: (body: { code: string; client_type: 'app' }, options?: Authorized) =>
    postWithAuthorization('/wx/bind', body, options),
  wxBindCheck: () => requestClient.get<WechatBinding | Numeric>('/wx/bind/check'),
  bindApple: (body: { user: string; identityToken: string }, options?: Authorized) =>
    untilAnswered(() => postWithAuthorization('/apple/bind', body, options)),
  refresh: (options?: Authorized) => postWithAuthorization('/v2/auth/refresh', undefined, options),
  /** The phone gets no more pushes of the member. */
  logout: (phone?: PushDevice, options?: Authorized) => postWithAuthorization('/v2/auth/logout', phone, options),
}
