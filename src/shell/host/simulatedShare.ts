import { shallowReactive } from 'vue'
import { ShellError } from '../errors'
import { phone } from '../phone'
import type { ShareRequest, ShareService } from './share'
import { askSystemPrompt } from './systemPrompt'

const places: Record<ShareRequest['scene'], string> = {
  WXSceneSession: '微信好友',
  WXSceneTimeline: '微信朋友圈',
}
const answers = { sent: '发送', cancelled: '取消', failed: '发送失败' }

interface SharedItem {
  place: string
  outcome: string
  request: ShareRequest
}

/** What this phone was asked to share, the newest first. It goes nowhere else. */
export const shareLog = shallowReactive<SharedItem[]>([])

export const simulatedShare: ShareService = {
  isInstalled: async () => phone.wechat !== 'missing',

  async share(request) {
    const { title, summary, href, miniProgram } = request
    const place = places[request.scene]
    const outcome = await askSystemPrompt({
      title: `分享到${place}`,
      text: [title, summary, miniProgram?.path ?? href].filter(Boolean).join('\n'),
      picture: request.imageUrl,
      answers,
    })
    shareLog.unshift({ place, outcome: answers[outcome], request })
    console.info('[share]', outcome, request)
    if (outcome === 'cancelled') throw new ShellError('share:fail cancel', '已取消分享')
    if (outcome === 'failed') throw new ShellError('share:fail the message was not sent', '消息没有发出')
    return { errMsg: 'share:ok' }
  },

  async launchMiniProgram({ id, path }) {
    const outcome = await askSystemPrompt({
      title: '打开微信小程序',
      text: `${id}\n${path}`,
      answers: { opened: '打开', failed: '打开失败' },
    })
    if (outcome === 'failed') {
      throw new ShellError('launchMiniProgram:fail not opened', '打开微信小程序失败')
    }
    return { errMsg: 'launchMiniProgram:ok' }
  },
}
