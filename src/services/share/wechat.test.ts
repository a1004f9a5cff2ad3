import { beforeEach, describe, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import type { ShareService } from '@/shell/host/share'
import { phone } from '@/shell/phone'
import { systemPrompts } from '@/shell/host/systemPrompt'
import {
  isWechatInstalled,
  shareToWechat,
  shareToWechatSession,
  shareToWechatTimeline,
  toastShareError,
} from './wechat'

const page = {
  scene: 'WXSceneTimeline',
  type: 0,
  title: '标题',
  imageUrl: '',
  href: 'https://share.example',
} as const

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
})

function supply(service: Partial<ShareService>): void {
  vi.stubGlobal('hostServices', { share: { isInstalled: async () => true, ...service } })
}

describe('by the app on the phone', () => {
  it('fails for want of WeChat, which the member is told', async () => {
    const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
    supply({ isInstalled: async () => false, share: () => Promise.reject(new Error('not supported')) })
    await shareToWechat(page).catch((error) => toastShareError(error))
    expect(toast).toHaveBeenCalledWith('未安装微信，无法分享')
  })

  it('sends a card to a chat, and a link to the moments', async () => {
    const share = vi.fn(async () => 'sent')
    supply({ share })
    await shareToWechatSession({ id: 5, title: '标题' })
    await shareToWechatTimeline({ id: 5, title: '标题' })
    await shareToWechat(page)
    expect(share.mock.calls).toMatchObject([
      [
        {
          provider: 'weixin',
          scene: 'WXSceneSession',
          type: 5,
          title: '标题',
          imageUrl: new URL('/static/pictures/share-default.png', location.href).href,
          miniProgram: {
            id: 'gh_tavlo_local',
            path: '/pages/content/detail?id=5&type=dynamic&isShare=share',
            webUrl: 'https://share.tavlo.example/#/?type=dynamic&id=NQ==',
          },
        },
      ],
      [
        {
          provider: 'weixin',
          scene: 'WXSceneTimeline',
          type: 0,
          href: 'https://share.tavlo.example/#/?type=dynamic&id=NQ==',
        },
      ],
      [{ ...page, imageUrl: '' }],
    ])
  })

  it.each([
    [{ errMsg: 'share:fail', errCode: -2 }, { message: 'share:fail', errCode: -2 }],
    [{ message: 'no network', code: 7 }, { message: 'no network', code: 7 }],
    [undefined, { message: '微信分享失败' }],
  ])('turns the failure %o into an error', async (failure, error) => {
    supply({ share: () => Promise.reject(failure) })
    const rejection = expect(shareToWechat(page)).rejects
    await rejection.toBeInstanceOf(Error)
    await expect(shareToWechat(page)).rejects.toMatchObject(error)
  })

  it('fails when what follows fails', async () => {
    supply({ share: async () => 'sent' })
    const success = vi.fn(() => {
      throw new Error('not counted')
    })
    await expect(shareToWechat({ ...page, success })).rejects.toThrow('not counted')
    expect(success).toHaveBeenCalledWith('sent')
  })

  it('has no WeChat when the phone cannot tell', async () => {
    supply({ isInstalled: () => Promise.reject(new Error('refused')) })
    await expect(isWechatInstalled()).resolves.toBe(false)
  })
})

describe('in a local build', () => {
  it.each([
    ['sent', 'resolves'],
    ['cancelled', '已取消分享'],
    ['failed', '消息没有发出'],
  ])('lets one choose that it was %s', async (choice, outcome) => {
    const shared = shareToWechat(page).then(
      () => 'resolves',
      (error: Error) => error.message,
    )
    await vi.dynamicImportSettled()
    expect(systemPrompts[0]?.text).toContain(page.href)
    systemPrompts[0]!.answer(choice)
    await expect(shared).resolves.toBe(outcome)
  })

  it('has WeChat unless told otherwise', async () => {
    await expect(isWechatInstalled()).resolves.toBe(true)
    phone.wechat = 'missing'
    await expect(isWechatInstalled()).resolves.toBe(false)
    phone.wechat = undefined
  })
})

describe('toastShareError', () => {
  it.each([
    [{ errMsg: 'share:fail cancel' }],
    [{ errMsg: 'share:fail user_canceled' }],
    [{ errCode: '-2' }],
    [new Error('微信分享失败', { cause: { cancelled: true } })],
    [{ originalError: { code: -2 } }],
    [new Error('分享失败：用户取消')],
    [{ message: 'fail [Share微信分享:-2]' }],
    ['分享已取消'],
  ])('is silent about %o', (error) => {
    const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
    expect(toastShareError(error)).toBe(false)
    expect(toast).not.toHaveBeenCalled()
  })

  it.each([[{ errMsg: 'share:fail' }], [{ errCode: -22 }], [new Error('scancellable')], [undefined]])(
    'tells of %o',
    (error) => {
      const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
      expect(toastShareError(error)).toBe(true)
      expect(toast).toHaveBeenCalledWith('分享失败，请稍后重试')
    },
  )
})
