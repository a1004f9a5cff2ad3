/*
 * Follows shareMedal from the choice of target to the request that reaches the host's share
 * service. The action sheet and the feedback are module mocks, while the host service is a stub,
 * so the sharing code between them really runs. The first group checks the request, the last test
 * which failures lead to a toast.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { settings } from '@/settings'
import { showActionSheet } from '@/shell/actionSheet'
import { fullAddress } from '@/shell/externalLink'
import { phone } from '@/shell/phone'
import { shareMedal } from './share'

vi.mock('@/shell/actionSheet')
vi.mock('@/services/feedback/feedback')
const toast = vi.mocked(feedback.toast)
const share = vi.fn<(request: object) => Promise<unknown>>()
const isInstalled = vi.fn<() => Promise<boolean>>()
/**
 * The host is built from the configured storage domain, so that the address counts as object
 * storage and gets the resize query of smallIcon.
 */
const icon = `https://media.oss-cn-guangzhou.${settings.storageDomain}/medal.png`
const smallIcon = `${icon}?x-oss-process=image/resize,m_fill,w_250,h_250/quality,Q_80`

beforeEach(() => {
  toast.mockReset()
  share.mockReset().mockResolvedValue('sent')
  isInstalled.mockReset().mockResolvedValue(true)
  vi.stubGlobal('hostServices', { share: { share, isInstalled } })
})

// The number is the index of the tapped entry: 0 for a chat, 1 for the timeline. On ios the
// default picture is expected although the medal has an icon.
it.each([
  ['Android', { name: '铜牌', icon }, 0, { scene: 'WXSceneSession', title: '勋章分享：铜牌', imageUrl: smallIcon }],
  ['Android', {}, 1, { scene: 'WXSceneTimeline', title: '勋章分享', imageUrl: fullAddress(settings.shareImage) }],
  ['ios', { icon }, 1, { scene: 'WXSceneTimeline', title: '勋章分享', imageUrl: fullAddress(settings.shareImage) }],
] as const)('on %s shows %o to the chosen people', async (os, medal, choice, request) => {
  phone.os = os
  vi.mocked(showActionSheet).mockResolvedValueOnce(choice)
  await shareMedal(medal)
  expect(share).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(request))
  expect(toast).not.toHaveBeenCalled()
})

// Four calls run in a row: a closed sheet, a cancelled share, a failed share and missing WeChat.
// Only the last two may toast, and the order of the one-time answers must match the order of the
// calls.
it('tells members only what they cannot know', async () => {
  vi.mocked(showActionSheet).mockRejectedValueOnce({ errMsg: 'showActionSheet:fail cancel' })
  await shareMedal({})
  vi.mocked(showActionSheet).mockResolvedValue(0)
  share.mockRejectedValueOnce({ errMsg: 'share:fail cancel' })
  await shareMedal({})
  expect(toast).not.toHaveBeenCalled()
  share.mockRejectedValueOnce({ errMsg: 'share:fail' })
  await shareMedal({})
  isInstalled.mockResolvedValueOnce(false)
  await shareMedal({})
  expect(toast.mock.calls).toEqual([['微信分享失败，请稍后重试'], ['未安装微信，无法分享']])
})
