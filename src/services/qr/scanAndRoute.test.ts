import { expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { requestCameraPermission } from '@/services/permissions/requests'
import { ShellError } from '@/shell/errors'
import { scanQrCode } from '@/shell/scanner/scan'
import { openQrAction } from './openQrAction'
import { scanAndRouteQrCode } from './scanAndRoute'

vi.mock('@/services/permissions/requests')
vi.mock('@/shell/scanner/scan')
vi.mock('./openQrAction')

it('opens what a code asks for, once for a double tap', async () => {
  vi.mocked(scanQrCode).mockResolvedValue('code')
  expect(await Promise.all([scanAndRouteQrCode(), scanAndRouteQrCode()])).toEqual(['ok', 'ok'])
  expect(vi.mocked(openQrAction).mock.calls).toEqual([['code']])
})

it.each([
  ['scanCode:fail cancel', []],
  ['scanCode:fail camera permission denied', ['请开启相机权限']],
  ['scanCode:fail no camera', ['扫码失败，请重试']],
])('after "%s" says %j', async (errMsg, said) => {
  const guide = vi.spyOn(feedback, 'confirm').mockResolvedValue(false)
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const failure = new ShellError(errMsg)
  vi.mocked(scanQrCode).mockRejectedValue(failure)
  await expect(scanAndRouteQrCode()).rejects.toBe(failure)
  expect([...guide.mock.calls.map(([{ title }]) => title), ...toast.mock.calls.map(([text]) => text)]).toEqual(said)
})

it('does not open the scanner without leave to use the camera', async () => {
  vi.mocked(scanQrCode).mockClear()
  vi.mocked(requestCameraPermission).mockRejectedValue(new Error('reject'))
  await expect(scanAndRouteQrCode()).rejects.toThrow('reject')
  expect(scanQrCode).not.toHaveBeenCalled()
})
