import { ShellError } from '../errors'
import { simulation } from './simulation'
import { suppliedService } from './supplied'

export interface ShareRequest {
  /** A chat, or the moments of the member's friends. */
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  /** 0 shares a web page, 5 a card that opens a mini-program. */
  type: 0 | 5
  title: string
  /** A line below the title. */
  summary?: string
  imageUrl: string
  /** The shared web page. */
  href?: string
  miniProgram?: {
    id: string
    path: string
    /** The released version. */
    type: 0
    /** Opens where the mini-program can't. */
    webUrl: string
  }
}

interface MiniProgramLaunch {
  id: string
  path: string
  /** The released version. */
  type: 0
}

/** Sharing by other apps on the phone. A failure's `errMsg` tells a cancelled share from a failed one. */
export interface ShareService {
  isInstalled(provider: 'weixin'): Promise<boolean>
  share(request: ShareRequest & { provider: 'weixin' }): Promise<unknown>
  /** Leaves for a mini-program inside the other app. */
  launchMiniProgram(launch: MiniProgramLaunch & { provider: 'weixin' }): Promise<unknown>
}

declare module './supplied' {
  interface HostServices {
    share: ShareService
  }
}

const missingService: ShareService = {
  isInstalled: async () => false,
  share: async () => {
    throw new ShellError('share:fail not supported', '此设备不支持分享')
  },
  launchMiniProgram: async () => {
    throw new ShellError('launchMiniProgram:fail not supported', '此设备不支持打开小程序')
  },
}

export async function shareService(): Promise<ShareService> {
  const supplied = suppliedService('share')
  if (supplied) return supplied
  return simulation ? (await simulation.share()).simulatedShare : missingService
}
