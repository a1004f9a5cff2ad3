/*
 * Launches the shop's mini-program in WeChat and turns a failure into a toast and the answer
 * false. Fetching the share service, asking for WeChat and launching are awaited in turn, so a
 * rejection of any of them ends in the same catch.
 */
import { settings } from '@/settings'
import { ShellError } from '@/shell/errors'
import { shareService } from '@/shell/host/share'
import { feedback } from './feedback/feedback'
import { fieldsOf, toText } from './values/fields'

/** Opens the shop, a mini-program of WeChat. Answers false after it has said why that failed. */
export async function openMallMiniProgram({
  path = '',
  failureMessage = '打开Tavlo商城失败',
  missingWechatMessage = '未安装微信，无法打开商城小程序',
} = {}): Promise<unknown> {
  try {
    // The await keeps a rejection inside this try. An empty path, passed or defaulted, becomes the
    // index page.
    return await launch(path || 'pages/index/index')
  } catch (error) {
    if (isWechatMissing(error)) feedback.toast(missingWechatMessage)
    else feedback.failure(error, failureMessage)
    return false
  }
}

async function launch(path: string): Promise<unknown> {
  const service = await shareService()
  if (!(await service.isInstalled('weixin'))) {
    // isWechatMissing recognises this error by the words 未安装微信 in its text, so they must stay in
    // both places.
    throw new ShellError('launchMiniProgram:fail not installed', '未安装微信，无法打开小程序')
  }
  const id = settings.mallMiniProgram
  return service.launchMiniProgram({ provider: 'weixin', id, path, type: 0 })
}

function isWechatMissing(error: unknown): boolean {
  const { message, errMsg, code } = fieldsOf(error)
  return [message, errMsg].some((text) => toText(text).includes('未安装微信')) || Number(code) === -100
}
