import { failureText, feedback } from '@/services/feedback/feedback'
import { noteSession } from '@/services/sessionGeneration'
import { accountSignInService } from '@/shell/host/signIn'
import { store } from '@/store'
import type { SessionRecord } from '@/store/modules/session'
import { authApi } from './api'
import { authorizeApple } from './apple'
import { finishLogin, type Destination } from './finishLogin'
import { bindPhone } from './phoneBinding'
import { rememberMobile } from './smsCode'
import { runOneClickLogin, type OneClickOptions } from './univerify'
import { authorizeWechat } from './wechat'
import { bindWechat } from './wechatBinding'

interface PhoneLogin extends Destination {
  mobile: string
  code: string
}
type Stay = Pick<Destination, 'stayOnPage'>

/**
 * The ways to sign in. Without `stayOnPage` each of them opens the app anew at `redirect` before it
 * answers: the page that asked is gone by then.
 */
export const loginService = {
  async phone({ mobile, code, ...destination }: PhoneLogin): Promise<SessionRecord> {
    const answer = await authApi.phoneLogin({ mobile, code })
    rememberMobile(mobile)
    return finishLogin(answer, 'phone', destination)
  },

  async weixin(redirect = '', { stayOnPage }: Stay = {}): Promise<SessionRecord> {
    const answer = await authApi.weixinLogin(await authorizeWechat())
    return finishLogin(answer, 'weixin-app', { redirect, stayOnPage })
  },

  /** With the number that the member has given WeChat. */
  async weixinPhone(
    phoneCode: string,
    redirect = '',
    { stayOnPage }: Stay = {},
  ): Promise<SessionRecord> {
    const { code } = await (await accountSignInService()).signInWithWechat()
    const answer = await authApi.weixinPhoneLogin({
      login_code: code,
      phone_code: phoneCode,
      client_type: 'mini',
    })
    return finishLogin(answer, 'weixin-phone', { redirect, stayOnPage })
  },

  async apple(redirect = '', { stayOnPage }: Stay = {}): Promise<SessionRecord> {
    const { user, identityToken } = await authorizeApple()
    const answer = await authApi.appleLogin({ user, identityToken })
    return finishLogin(answer, 'apple', { redirect, stayOnPage })
  },

  async univerify(
    redirect = '',
    { stayOnPage, onPhase }: Stay & OneClickOptions = {},
  ): Promise<SessionRecord> {
    const answer = await runOneClickLogin(authApi.univerifyLogin, { onPhase })
    return finishLogin(answer, 'univerify', { redirect, stayOnPage })
  },

  bindPhone,

  /** Binds WeChat to the signed-in member. */
  async bindWeixin(): Promise<void> {
    const isCurrent = noteSession()
    if (!store.getters['session/authenticated'] || !store.state.session.userId) {
      throw new Error('请先登录后绑定微信')
    }
    const credential = await authorizeWechat()
    if (!isCurrent()) throw new Error('登录账号已变化，请重新操作')
    await bindWechat(credential)
  },
}

/** The server's way to say that nobody is signed in, which tells the member nothing. */
const tokenRequest = /^请输入\s*token\s*[。！!]?$/i

/** What to show for a failed sign-in or code request; empty when there is nothing to say. */
export function loginErrorText(error: unknown, fallback: string): string {
  const text = failureText(error, fallback)
  return tokenRequest.test(text) ? '' : text
}

/** Tells why a sign-in or a code request failed; false when there is nothing to say. */
export function toastLoginError(error: unknown, fallback: string, duration?: number): boolean {
  const text = loginErrorText(error, fallback)
  if (text) feedback.toast(text, { duration })
  return text !== ''
}
