/*
 * Asks the phone for an Apple sign-in and reduces its answer to a user and a token. The request
 * ends with the phone's answer, some time after the member's return to the app, or at the time
 * limit. Its failures pass through one function that words them for the member.
 */
import { failureText } from '@/services/feedback/feedback'
import { untilBack } from '@/services/untilBack'
import { fieldsOf, toText } from '@/services/values/fields'
import { accountSignInService } from '@/shell/host/signIn'
import { callWithTimeout } from './univerify'

interface AppleCredential {
  user: string
  identityToken: string
}

const authorizeTimeout = 120_000
/** Apple's own code for a member who cancels. */
const cancelledText = /\b1001\b|cancel/i

/** Lets the member agree to sign in with Apple. To bind the account, the server prefers its access token. */
export async function authorizeApple({ forBinding = false } = {}): Promise<AppleCredential> {
  // Awaited outside the catch below, so an error from here keeps its own text.
  const service = await accountSignInService()
  const ask = () => callWithTimeout(() => service.signInWithApple(), authorizeTimeout)
  const answer = fieldsOf(await untilBack(ask, '已取消Apple登录').catch(fail))
  const { openid, access_token } = fieldsOf(answer.authResult)
  const { identityToken } = fieldsOf(answer.appleInfo)
  const credential = {
    user: toText(openid),
    identityToken: toText((forBinding && access_token) || identityToken),
  }
  if (!credential.user || !credential.identityToken) {
    throw new Error('Apple登录未返回完整授权凭证，请重试')
  }
  return credential
}

function fail(failure: unknown): never {
  const { errCode, code, errMsg, message } = fieldsOf(failure)
  // The code may come as a field or inside a message. Word boundaries keep 10010 from counting as
  // 1001.
  const isCancelled = [errCode, code, errMsg, message].some((text) => cancelledText.test(toText(text)))
  const text = isCancelled ? '已取消Apple登录' : failureText(failure, 'Apple授权失败，请重试')
  throw new Error(text, { cause: failure })
}
