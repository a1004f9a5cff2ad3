/*
 * Runs `installAppUpdate` against a stubbed installer and a spied link opener, and checks what the
 * member and the caller get to see. The first group follows packages through download, digest,
 * installation and restart, with their failures; the second follows links that are opened outside
 * the app. The call resolves as soon as the work has begun, so tests flush promises before they
 * look at the outcome. The running task outlives a single test, so each package test has to bring
 * its own to an end.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import * as externalLink from '@/shell/externalLink'
import {
  hasInstaller,
  type DownloadProgress,
  type InstallerService,
  type PackageRequest,
} from '@/shell/host/installer'
import { phone } from '@/shell/phone'
import { toastState } from '@/shell/toast'
import { installAppUpdate } from './install'

// With `spy: true` the real functions keep running and are only recorded, so a test can replace a
// single call and leave the rest as it is.
vi.mock('@/shell/externalLink', { spy: true })
vi.mock('@/shell/host/installer', { spy: true })

const link = 'https://tavlo.example/app.wgt'

/** An installer that does what it is told, and does it well unless a test replaces a call. */
function supply(replaced: Partial<InstallerService> = {}) {
  const installer = {
    resourceVersion: vi.fn(),
    download: vi.fn(async (_: PackageRequest) => ({ status: 200, path: '_doc/update/app' })),
    digest: vi.fn(async () => 'AB12'),
    install: vi.fn(async () => {}),
    restart: vi.fn(),
    ...replaced,
  }
  // The installer is looked up through this global, so `supply` has to come before
  // `installAppUpdate`.
  vi.stubGlobal('hostServices', { installer })
  return installer
}

const toast = vi.fn()
beforeEach(() => {
  toast.mockClear()
  vi.spyOn(feedback, 'toast').mockImplementation(toast)
  vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
})
afterEach(() => {
  // A system set by one link test must not decide how the next test's link is treated.
  phone.os = undefined
})

describe('a package', () => {
  it('of resources is installed, and the app restarts', async () => {
    const installer = supply()
    // The installer answers `AB12`, so this also shows that upper and lower case make no
    // difference to a digest.
    await installAppUpdate({ link, digest: 'ab12' })
    await flushPromises()
    expect(installer.install).toHaveBeenCalledWith('_doc/update/app')
    expect(installer.restart).toHaveBeenCalled()
    expect(toastState.loading.value).toBeUndefined()
  })

  it('is downloaded once, however often the member asks', async () => {
    let finish = (_: { status: number }) => {}
    const download = vi.fn(() => new Promise<{ status: number }>((resolve) => (finish = resolve)))
    supply({ download })
    const failures = [vi.fn(), vi.fn()]
    // The second call joins the task of the first and only adds its listener. That is why one
    // download and one toast go with two listeners told.
    for (const onFailure of failures) await installAppUpdate({ link }, { onFailure })
    await flushPromises()
    expect(download).toHaveBeenCalledTimes(1)
    finish({ status: 404 })
    await flushPromises()
    expect(toast).toHaveBeenCalledExactlyOnceWith('下载失败（HTTP 404），请重试')
    for (const tell of failures) expect(tell).toHaveBeenCalledOnce()
  })

  it('tells how far it is', async () => {
    let report = (_: DownloadProgress) => {}
    const download = ({ onProgress }: PackageRequest) => {
      report = onProgress
      // A status of 0 counts as a broken connection. The task then ends by failing, which is
      // enough to take the loading message away.
      return new Promise<{ status: number }>((resolve) => (finish = () => resolve({ status: 0 })))
    }
    // Declared after `download` but before its first call, so the assignment in there finds it
    // initialised.
    let finish = () => {}
    supply({ download })
    // A forced update is what sets `mask` in the first message.
    await installAppUpdate({ link, updateType: 'forcibly' })
    await flushPromises()
    expect(toastState.loading.value).toEqual({ title: '正在连接下载...', mask: true })
    const size = 1024 * 1024
    // Without a total the amount is shown: half a megabyte reads 512KB. With a total it is a
    // share: 1.5 of 4 is 37.5%, rounded down to 37, and 5 of 4 would be 125%, held at 100.
    for (const [received, total, title] of [
      [0, 0, '已连接，等待下载...'],
      [size / 2, 0, '正在下载 512KB'],
      [size * 1.5, 0, '正在下载 1.5MB'],
      [size * 1.5, size * 4, '正在下载 37%'],
      [size * 5, size * 4, '正在下载 100%'],
    ] as const) {
      report({ state: 'receiving', received, total })
      expect(toastState.loading.value?.title).toBe(title)
    }
    finish()
    await flushPromises()
    // The task is no longer the running one, so a late report must not bring the loading message
    // back.
    report({ state: 'receiving', received: size * 6, total: 0 })
    expect(toastState.loading.value).toBeUndefined()
  })

  it('that stops coming is given up, and can be asked for again', async () => {
    vi.useFakeTimers()
    const requests: PackageRequest[] = []
    const download = vi.fn((request: PackageRequest) => {
      requests.push(request)
      return new Promise<never>(() => {})
    })
    supply({ download })
    await installAppUpdate({ link })
    await vi.advanceTimersByTimeAsync(59_000)
    // Ten bytes are more than none, so the 60 seconds start again here, after 59 have gone by.
    requests[0]!.onProgress({ state: 'receiving', received: 10, total: 0 })
    await vi.advanceTimersByTimeAsync(59_000)
    expect(toast).not.toHaveBeenCalled()
    // Now 119 seconds have passed in all, but exactly 60 since the last bytes, and the wait ends.
    await vi.advanceTimersByTimeAsync(1000)
    expect(toast).toHaveBeenCalledWith('下载超时，请检查网络后重试')
    expect(requests[0]!.signal.aborted).toBe(true)
    await installAppUpdate({ link })
    // Letting the second download expire too clears the running task; otherwise the next test
    // would join it.
    await vi.advanceTimersByTimeAsync(60_000)
    expect(download).toHaveBeenCalledTimes(2)
    vi.useRealTimers()
  })

  const throwing = () => {
    throw new Error('not supported')
  }
  // Each row replaces one call of the installer. `throwing` fails at once, before there is a
  // promise, and gets a "could not start" message; the other rows fail through what their promise
  // brings.
  it.each<[string, Partial<InstallerService>, string]>([
    ['no downloader', { download: throwing }, '启动下载失败，请稍后重试'],
    ['a broken line', { download: async () => ({}) }, '下载失败，请检查网络后重试'],
    ['no file', { download: async () => ({ status: 200 }) }, '更新包保存失败，请重试'],
    ['another content', { digest: async () => 'ff' }, '更新包保存失败，请重试'],
    ['no installer', { install: throwing }, '启动安装失败，请稍后重试'],
    ['a refusal', { install: () => Promise.reject({ code: -1205 }) }, '安装失败（-1205），请稍后重试'],
    ['a failure', { install: () => Promise.reject(new Error()) }, '安装失败，请稍后重试'],
  ])('meets %s', async (_, replaced, message) => {
    const installer = supply(replaced)
    // An apk ends its task before the installation and a wgt after it, yet both have to report the
    // same failures.
    for (const package_ of ['app.wgt', 'app.apk']) {
      const onFailure = vi.fn()
      const info = { link: `https://tavlo.example/${package_}`, digest: 'ab12' }
      await installAppUpdate(info, { onFailure })
      await flushPromises()
      // The toast has already been called in the first pass, so only its last call counts;
      // `onFailure` is new in each pass.
      expect(toast).toHaveBeenLastCalledWith(message)
      expect(onFailure).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message }))
    }
    expect(installer.restart).not.toHaveBeenCalled()
  })

  it('is never taken without https', async () => {
    const { download } = supply()
    const install = installAppUpdate({ link: 'http://tavlo.example/app.apk' })
    // `installPackage` throws directly, but inside an async function, so the caller sees a
    // rejection.
    await expect(install).rejects.toThrow('启动下载失败，请稍后重试')
    expect(download).not.toHaveBeenCalled()
  })
})

describe('a link', () => {
  const open = vi.mocked(externalLink.openExternalLink)

  // On iOS even an apk is just a link, because packages are installed on Android only. The Android
  // rows have no package ending.
  it.each([
    ['https://tavlo.example/app.apk', 'ios'],
    ['itms-apps://tavlo.example/app', 'ios'],
    ['https://tavlo.example/download', 'Android'],
    ['market://details?id=tavlo', 'Android'],
  ] as const)('%s is opened outside on %s', async (address, os) => {
    phone.os = os
    open.mockResolvedValueOnce()
    // The blank `link` is trimmed to nothing, so `downloadUrl` takes its place, without its
    // spaces.
    await installAppUpdate({ link: ' ', downloadUrl: ` ${address} ` })
    expect(open).toHaveBeenCalledWith(address)
  })

  it('to a package is opened outside by a browser, which cannot install it', async () => {
    // Without an installer the same address no longer counts as a package and falls through to the
    // link opener.
    vi.mocked(hasInstaller).mockReturnValueOnce(false)
    open.mockResolvedValueOnce()
    await installAppUpdate({ link: 'https://tavlo.example/app.apk' })
    expect(open).toHaveBeenCalledWith('https://tavlo.example/app.apk')
  })

  // The empty address fails for want of a link, the other two because their scheme is not among
  // those that may be opened.
  it.each([
    ['', '更新地址尚未配置，请稍后重试'],
    ['javascript:alert(1)', '打开更新页面失败'],
    ['file:///sdcard/app', '打开更新页面失败'],
  ])('"%s" is refused', async (address, message) => {
    open.mockClear()
    await expect(installAppUpdate({ link: address })).rejects.toThrow(message)
    expect(open).not.toHaveBeenCalled()
  })

  it('that fails later is told twice: to the member and to the caller', async () => {
    const onFailure = vi.fn()
    open.mockRejectedValueOnce(new Error('没有可用的应用'))
    // This resolves although opening fails, since the opener isn't awaited; the failure arrives
    // with the flush.
    await installAppUpdate({ link: 'market://tavlo' }, { onFailure })
    await flushPromises()
    expect(toast).toHaveBeenCalledWith('没有可用的应用')
    expect(onFailure).toHaveBeenCalledOnce()
  })
})
