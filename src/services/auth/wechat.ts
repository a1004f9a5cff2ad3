import { untilBack } from '@/services/untilBack'
import { fieldsOf, toText } from '@/services/values/fields'
import { settings } from '@/settings'
import { accountSignInService } from '@/shell/host/signIn'

export interface WechatCredential {
  code: string
  client_type: 'app'
}

/** Lets the member agree in WeChat. */
export async function authorizeWechat(): Promise<WechatCredential> {
  const code = await untilBack(requestCode, '已取消微信登录')
  return { code, client_type: 'app' }
}

async function requestCode(): Promise<string> {
  const service = await accountSignInService()
  const offered = await service.list().catch(failWith('获取微信登录服务失败'))
  if (!offered.some(({ id }) => id === 'weixin')) throw new Error('当前设备未提供微信登录服务')
  const answer = await service
    .authorize({ provider: 'weixin', appId: settings.wechatAppId })
    .catch(failWith('微信授权失败'))
  const code = toText(fieldsOf(answer).code)
  if (!code) throw new Error('微信授权未返回有效凭证，请重试')
  return code
}

/** Keeps a failure that says something. */
const failWith = (text: string) => (failure: unknown) => {
  throw failure || new Error(text)
}
