import { ShellError } from '../errors'
import { phone } from '../phone'
import { randomUuid } from '../uuid'
import type { AccountSignInService, OneClickSignInService } from './signIn'
import { askSystemPrompt } from './systemPrompt'

/** The local backend takes a proof such as "wx:<account>" at its word. */
const ownAccount = 'own-account'
/** A seeded member's. */
const ownNumber = '13800200001'

const answers = {
  own: '同意',
  other: '以另一个新账号同意',
  refused: '拒绝',
  failed: '授权出错',
  left: '不作答，直接返回',
}
const failures = { refused: '已拒绝授权', failed: '授权服务出错，请稍后重试' }

/**
 * The account that the member agrees to use; the backend wants a mobile number first when it is new. Nothing ever
 * comes when the member returns without having answered.
 */
async function chooseAccount(title: string): Promise<string> {
  const choice = await askSystemPrompt({ title, answers })
  if (choice === 'refused' || choice === 'failed') throw new ShellError(failures[choice])
  if (choice !== 'left') return choice === 'own' ? ownAccount : randomUuid()
  document.dispatchEvent(new Event('visibilitychange'))
  return new Promise(() => {})
}

const accountSignIn: AccountSignInService = {
  list: async () => [{ id: 'weixin' }, ...(phone.os === 'ios' ? [{ id: 'apple' }] : [])],
  authorize: async () => ({ code: `wx:${await chooseAccount('用微信登录“Tavlo”？')}` }),
  signInWithWechat: async () => ({ code: `wx:${ownAccount}` }),
  async signInWithApple() {
    const openid = await chooseAccount('用 Apple 账户登录“Tavlo”？')
    const identityToken = `apple:${openid}`
    return { authResult: { openid, access_token: identityToken }, appleInfo: { identityToken } }
  },
}

const carrierCodes = { other: 30002, closed: 30003, failed: 5000, withoutSim: 30005 }

const carrierFailure = (reason: keyof typeof carrierCodes) =>
  Object.assign(new ShellError('login:fail', '登录失败'), { errCode: carrierCodes[reason] })

const oneClickSignIn: OneClickSignInService = {
  async preLogin() {
    if (phone.sim === 'missing') throw carrierFailure('withoutSim')
  },

  async signIn() {
    const choice = await askSystemPrompt({
      title: '运营商一键登录',
      text: `本机号码 ${ownNumber}`,
      answers: {
        agreed: '一键登录',
        unknown: '一键登录，但取不到号码',
        other: '其他登录方式',
        closed: '关闭',
        failed: '取号失败',
      },
    })
    if (choice !== 'agreed' && choice !== 'unknown') throw carrierFailure(choice)
    const number = choice === 'agreed' ? ownNumber : ''
    return { authResult: { openid: ownAccount, access_token: `uni:${number}` } }
  },

  async close() {},
}

export const simulatedSignIn = { accountSignIn, oneClickSignIn }
