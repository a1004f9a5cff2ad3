/*
 * Checks openMallMiniProgram against a stubbed host share service, so no device or WeChat takes
 * part. Before each case isInstalled answers true again and launchMiniProgram loses its answer; a
 * case then sets only what it is about. A failure shows in two ways: the call resolves to false,
 * and a toast says why.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { openMallMiniProgram } from './mall'

const service = { isInstalled: vi.fn(), share: vi.fn(), launchMiniProgram: vi.fn() }

beforeEach(() => {
  vi.stubGlobal('hostServices', { share: service })
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  service.isInstalled.mockReset().mockResolvedValue(true)
  service.launchMiniProgram.mockReset()
})

it('opens a page of the shop', async () => {
  service.launchMiniProgram.mockResolvedValue('opened')
  await expect(openMallMiniProgram()).resolves.toBe('opened')
  await openMallMiniProgram({ path: 'pages/goods?id=1' })
  const paths = service.launchMiniProgram.mock.calls.map(([{ path }]) => path)
  expect(paths).toEqual(['pages/index/index', 'pages/goods?id=1'])
})

it('says so when WeChat is missing', async () => {
  service.isInstalled.mockResolvedValue(false)
  await expect(openMallMiniProgram()).resolves.toBe(false)
  expect(feedback.toast).toHaveBeenCalledWith('未安装微信，无法打开商城小程序')
})

// The first two rows find WeChat missing by code and by message. An Error's own message wins over
// failureMessage, which appears when there is only a technical errMsg.
it.each([
  [{ code: -100 }, '没有微信'],
  [{ errMsg: '未安装微信客户端' }, '没有微信'],
  [new Error('小程序已下线'), '小程序已下线'],
  [{ errMsg: 'launch:fail' }, '打不开'],
])('says of the failure %j "%s"', async (failure, text) => {
  service.launchMiniProgram.mockRejectedValue(failure)
  const texts = { missingWechatMessage: '没有微信', failureMessage: '打不开' }
  await expect(openMallMiniProgram(texts)).resolves.toBe(false)
  expect(feedback.toast).toHaveBeenCalledWith(text)
})
