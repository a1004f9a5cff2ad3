/*
 * Checks how the server's version is compared with the one on the phone, and which message a
 * failed check gives.
 */
import { expect, it, vi } from 'vitest'
import { appConfigApi, type AppUpdateInfo } from '@/services/config/api'
import { appSettings } from '@/settings'
import { checkAppUpdate } from './check'

const installed = appSettings.versionCode

function serve(data: unknown): void {
  vi.spyOn(appConfigApi, 'appLink').mockResolvedValue({ data: data as AppUpdateInfo } as never)
}

// A version may come as a number or as text. An empty answer, null or [], means that there is no
// update, not that the check failed.
it.each([
  [{ version: installed + 1 }, true],
  [{ version: String(installed + 1) }, true],
  [{ version: installed }, false],
  [null, false],
  [[], false],
])('the server answers %j: newer is %s', async (data, available) => {
  serve(data)
  await expect(checkAppUpdate()).resolves.toMatchObject({ available })
})

it.each([['abc'], [0], [1.5], [null]])('the version %j is no version', async (version) => {
  serve({ version, link: 'https://tavlo.example/app' })
  await expect(checkAppUpdate()).rejects.toThrow('更新版本信息异常，请稍后重试')
})

// For a link to a .wgt file the installed resources count, not the app's own version: 500 against
// "500" is nothing new.
it('measures a package of resources against those on the phone', async () => {
  serve({ version: 500, link: 'https://tavlo.example/app.wgt?v=500' })
  const resourceVersion = vi.fn(async () => ({ version: '6.5.0', versionCode: '500' }))
  vi.stubGlobal('hostServices', { installer: { resourceVersion } })
  await expect(checkAppUpdate()).resolves.toMatchObject({
    available: false,
    currentVersion: { code: 500, name: '6.5.0' },
  })

  resourceVersion.mockRejectedValueOnce(new Error('gone'))
  await expect(checkAppUpdate()).rejects.toThrow('无法读取应用资源版本，请稍后重试')

  vi.useFakeTimers()
  resourceVersion.mockReturnValueOnce(new Promise(() => {}))
  // The expectation is attached before the clock moves, so that the rejection at 3000 ms finds a
  // handler waiting.
  const check = expect(checkAppUpdate()).rejects.toThrow('读取应用资源版本超时，请稍后重试')
  // The async form lets pending promises run in between; the time limit is set only after the
  // server's answer has been awaited.
  await vi.advanceTimersByTimeAsync(3000)
  await check
  vi.useRealTimers()
})
