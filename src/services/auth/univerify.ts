import { withTimeLimit } from '@/services/timeLimit'
import { fieldsOf, toText } from '@/services/values/fields'
import { ShellError } from '@/shell/errors'
import { oneClickSignInService, type OneClickSignInService } from '@/shell/host/signIn'
import { toUniverifyError } from './univerifyError'

/** The carrier's word for the member's number. */
export interface OneClickCredential {
  openid: string
  access_token: string
}

export interface OneClickOptions {
  /** Told as each phase begins; in "authorize" the carrier shows a page of its own. */
  onPhase?: (phase: 'preLogin' | 'authorize' | 'exchange') => void
}

const preLoginTimeout = 15_000
const authorizeTimeout = 120_000
const privacyCheckBoxSize = 26

let isRunning = false

/** Lets the carrier vouch for the member's number and exchanges its word; one at a time. */
export async function runOneClickLogin<T>(
  exchange: (credential: OneClickCredential) => Promise<T>,
  { onPhase }: OneClickOptions = {},
): Promise<T> {
  if (isRunning) throw new Error('一键登录正在进行中，请稍后重试')
  isRunning = true
  try {
    const service = await oneClickSignInService()
    onPhase?.('preLogin')
    await callWithTimeout(() => service.preLogin(), preLoginTimeout).catch(failWith('预登录失败'))
    onPhase?.('authorize')
    try {
      const credential = await authorize(service).catch(failWith('一键登录失败'))
      onPhase?.('exchange')
      return await exchange(credential)
    } finally {
      void closePage(service)
    }
  } finally {
    isRunning = false
  }
}

const failWith = (prefix: string) => (failure: unknown) => {
  throw toUniverifyError(failure, prefix)
}

async function authorize(service: OneClickSignInService): Promise<OneClickCredential> {
  const answer = await callWithTimeout(
    () => service.signIn({ privacyCheckBoxSize }),
    authorizeTimeout,
  )
  const result = fieldsOf(fieldsOf(answer).authResult ?? answer)
  const openid = toText(result.openid || result.openId)
  const access_token = toText(result.access_token || result.accessToken)
  if (!openid || !access_token) throw new Error('一键登录未返回完整授权凭证，请重试')
  return { openid, access_token }
}

async function closePage(service: OneClickSignInService): Promise<void> {
  try {
    await service.close()
  } catch (error) {
    console.warn('[auth] 关闭一键登录授权页失败:', (error as Error).message)
  }
}

export async function callWithTimeout<T>(call: () => Promise<T>, timeout = 15_000): Promise<T> {
  return withTimeLimit(call(), timeout, () => {
    const failure = new ShellError('操作超时，请重试或使用短信验证码登录')
    return Object.assign(failure, { errCode: 'timeout' })
  })
}
