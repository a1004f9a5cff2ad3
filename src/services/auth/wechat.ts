import { settings } from '@/settings'
import { on } from '@/shell/events'
import { accountSignInService } from '@/shell/host/signIn'

export interface WechatCredential {
  code: string
  client_type: 'app'
}

/** How long WeChat may take to answer once the member is back in the app. */
const answerDelay = 1500

/** Lets the member agree in WeChat. Somebody who comes back without an answer has changed their mind. */
export async function authorizeWechat(): Promise<WechatCredential> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let stopListening = () => {}
  const abandoned = new Promise<never>((_, reject) => {
    stopListening = on('app.foreground', () => {
      clearTimeout(timer)
      timer = setTimeout(() => reject(new Error('已取消微信登录')), answerDelay)
    })
  })
  try {
    const code = await Promise.race([requestCode(), abandoned])
    return { code, client_type: 'app' }
  } finally {
    clearTimeout(timer)
    stopListening()
  }
}

async function requestCode(): Promise<string> {
  const service = await accountSignInService()
  const offered = await service.list().catch(failWith('获取微信登录服务失败'))
  if (!offered.some(({ id }) => id === 'weixin')) throw new Error('当前设备未提供微信登录服务')
  const { code } = await service
    .authorize({ provider: 'weixin', appId: settings.wechatAppId })
    .catch(failWith('微信授权失败'))
  if (!code) throw new Error('微信授权未返回有效凭证，请重试')
  return code
}

/** Keeps a failure that says something. */
const failWith = (text: string) => (failure: unknown) => {
  throw failure || new Error(text)
}
