import { isWechatInstalled } from '@/services/share/wechat'
import { deviceInfo } from '@/shell/device'
import { accountSignInService } from '@/shell/host/signIn'

/** Older ones have no sign-in of their own. */
const firstIosWithApple = 13

/** The ways to sign in that not every phone has. */
export const offeredMethods = { weixin: isWechatInstalled, apple: isAppleOffered }

async function isAppleOffered(): Promise<boolean> {
  const { osName, osVersion } = deviceInfo()
  const majorVersion = Number(/\d+/.exec(osVersion)?.[0] ?? 0)
  if (osName.toLowerCase() !== 'ios' || majorVersion < firstIosWithApple) return false
  try {
    return (await (await accountSignInService()).list()).some(({ id }) => id === 'apple')
  } catch {
    return false
  }
}
