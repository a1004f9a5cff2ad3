import { ShellError } from '../errors'
import { simulation } from './simulation'
import { suppliedService } from './supplied'

interface AppleSignIn {
  authResult: { openid: string; access_token?: string }
  appleInfo: { identityToken: string }
}

/** Signing in with an account that the member has on the phone already. */
export interface AccountSignInService {
  /** What this phone offers, such as "weixin" and "apple". */
  list(): Promise<readonly { id: string }[]>
  /** Lets the member agree in WeChat. There is no answer when the member comes back without one. */
  authorize(request: { provider: 'weixin'; appId: string }): Promise<{ code?: string }>
  signInWithWechat(): Promise<{ code: string }>
  signInWithApple(): Promise<AppleSignIn>
}

/**
 * Signing in with the number of the SIM card, which the carrier vouches for. Failures carry the carrier's
 * code as `errCode`, and often a `cause`.
 */
export interface OneClickSignInService {
  preLogin(): Promise<unknown>
  /** Opens the carrier's page, which stays open until it is closed. */
  signIn(options: { privacyCheckBoxSize: number }): Promise<unknown>
  close(): Promise<unknown>
}

declare module './supplied' {
  interface HostServices {
    accountSignIn: AccountSignInService
    oneClickSignIn: OneClickSignInService
  }
}

const unsupported = async () => {
  throw new ShellError('login:fail', '此设备不支持该登录方式')
}

const missingServices = {
  accountSignIn: {
    list: async () => [],
    authorize: unsupported,
    signInWithWechat: unsupported,
    signInWithApple: unsupported,
  } satisfies AccountSignInService,
  oneClickSignIn: {
    preLogin: unsupported,
    signIn: unsupported,
    close: async () => {},
  } satisfies OneClickSignInService,
}

export async function accountSignInService(): Promise<AccountSignInService> {
  return suppliedService('accountSignIn') ?? (await ownServices()).accountSignIn
}

/** A plain browser knows no SIM card. */
export const hasOneClickSignIn = (): boolean => Boolean(suppliedService('oneClickSignIn') ?? simulation)

export async function oneClickSignInService(): Promise<OneClickSignInService> {
  return suppliedService('oneClickSignIn') ?? (await ownServices()).oneClickSignIn
}

async function ownServices() {
  return simulation ? (await simulation.signIn()).simulatedSignIn : missingServices
}
