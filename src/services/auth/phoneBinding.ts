import type { ApiResult } from '@/services/request/client'
import { fieldsOf, toText } from '@/services/values/fields'
import type { SessionRecord } from '@/store/modules/session'
import { authApi } from './api'
import { authorizeApple } from './apple'
import { BindingLog } from './bindingLog'
import { finishLogin, type Destination } from './finishLogin'
import { rememberMobile } from './smsCode'
import { authorizeWechat } from './wechat'

/**
 * What a verified mobile number is bound to: nothing ("sms"), an Apple account, the WeChat account that the
 * server has just refused ("wx-app"), or a WeChat account that is authorised anew ("wx").
 */
export type BindType = 'sms' | 'ios' | 'wx-app' | 'wx'
export type LoginMethod = 'sms' | 'univerify' | 'weixin' | 'apple'

export interface PhoneBindingRequirement {
  bindType: BindType
  wxBindToken?: string
}

interface PhoneBinding extends PhoneBindingRequirement, Destination {
  mobile: string
  code: string
}

/** The server's code for "bind a mobile number first". */
const bindFirstCode = 405

/** Tells whether a refused sign-in goes on with a phone binding, and which. */
export function phoneBindingRequirement(
  failure: unknown,
  loginType: LoginMethod,
): PhoneBindingRequirement | undefined {
  const { code, message, data: body } = fieldsOf(failure)
  if (code !== bindFirstCode) return undefined
  console.info('[auth.phoneBinding.required]', { loginType, code, message })
  if (loginType === 'apple') return { bindType: 'ios' }
  if (loginType !== 'weixin') return { bindType: 'sms' }
  const wxBindToken = toText(fieldsOf(fieldsOf(body).data).wx_bind_token)
  return { bindType: 'wx-app', wxBindToken }
}

type Binder = (authorization: string) => Promise<ApiResult>

/** Asks for the account before the number is verified: the code would be spent if the member then cancelled. */
async function authorizeAccount(bindType: BindType, wxBindToken: string): Promise<Binder | null> {
  if (bindType === 'sms') return null
  if (bindType === 'wx-app') {
    if (!wxBindToken) throw new Error('微信绑定凭证无效，请重新微信登录')
    return null
  }
  if (bindType === 'ios') {
    const account = await authorizeApple({ forBinding: true })
    return (authorization) => authApi.bindApple(account, { authorization })
  }
  const credential = await authorizeWechat()
  return (authorization) => authApi.bindWx(credential, { authorization })
}

/** Of a sign-in that isn't the app's session yet. */
function authorizationOf({ data }: ApiResult): string {
  const { access_token, token, token_type } = fieldsOf(data)
  const credential = toText(access_token || token)
  if (!credential) throw new Error('登录凭证获取失败，请重新验证手机号')
  return `${token_type || 'Bearer'} ${credential}`
}

/** Verifies a mobile number, binds the account to it and signs in. */
export async function bindPhone({
  mobile,
  code,
  bindType,
  wxBindToken = '',
  ...destination
}: PhoneBinding): Promise<SessionRecord> {
  const log = new BindingLog(bindType)
  try {
    const bindAccount = await authorizeAccount(bindType, wxBindToken)
    log.stage = 'verifySms'
    const bindToken = bindType === 'wx-app' && { wx_bind_token: wxBindToken }
    const answer = await log.watch('smsLogin', authApi.phoneLogin({ mobile, code, ...bindToken }))
    if (bindAccount) {
      log.stage = 'readCredential'
      const authorization = authorizationOf(answer)
      log.stage = 'bindAccount'
      await log.watch('bindAccount', bindAccount(authorization))
    }
    log.stage = 'loginAndRedirect'
    rememberMobile(mobile)
    const provider = bindType === 'sms' ? 'phone' : 'phone-bind'
    const session = await finishLogin(answer, provider, destination)
    log.stage = 'completed'
    return session
  } catch (error) {
    log.fail(error)
    throw error
  } finally {
    log.write()
  }
}
