import { ShellError } from '../errors'
import { phone } from '../phone'
import type { ShareRequest, ShareService } from './share'
import { askSystemPrompt } from './systemPrompt'

const places: Record<ShareRequest['scene'], string> = {
  WXSceneSession: '微信好友',
  WXSceneTimeline: '微信朋友圈',
}

/** What is shared goes nowhere; it is written to the console. */
export const simulatedShare: ShareService = {
  isInstalled: async () => phone.wechat !== 'missing',

  async share(request) {
    const outcome = await askSystemPrompt({
      title: `分享到${places[request.scene]}`,
      text: `${request.title}\n${request.miniProgram?.path ?? request.href}`,
      answers: { sent: '发送', cancelled: '取消', failed: '发送失败' },
    })
    console.info('[share]', outcome, request)
    if (outcome === 'cancelled') throw new ShellError('share:fail cancel')
    if (outcome === 'failed') throw new ShellError('share:fail the message was not sent')
    return { errMsg: 'share:ok' }
  },
}
