/*
 * Leads `promptAppUpdate` through one long sequence: a failed check, a forced update, an update
 * that can't begin, one that fails later and finally a refusal. The remembered answer lives in the
 * module, so each step builds on the one before, and the refusal has to come last because it is
 * kept.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { appConfigApi } from '@/services/config/api'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { openExternalLink } from '@/shell/externalLink'
import { openPages } from '@/shell/pages/testing'
import { store } from '@/store'
import { promptAppUpdate } from './prompt'

vi.mock('@/services/lifecycle', () => ({ bootstrapApp: async () => {} }))
vi.mock('@/shell/externalLink')

const info = {
  version: 480,
  version_name: 'V6.5.0',
  link: 'https://tavlo.example/download',
  content: '<p>更快</p>\n<p>更稳</p>',
}

const serve = (data: object) =>
  vi.spyOn(appConfigApi, 'appLink').mockResolvedValue({ data } as never)

beforeEach(() => {
  vi.spyOn(feedback, 'toast').mockImplementation(() => {})
})

/** The order matters: what the member has answered holds for the app's whole run. */
it('asks again until the member has answered', async () => {
  const appLink = vi.spyOn(appConfigApi, 'appLink').mockRejectedValueOnce(new Error('offline'))
  const confirm = vi.spyOn(feedback, 'confirm').mockResolvedValue(true)
  await expect(promptAppUpdate()).resolves.toBe(false)
  expect(confirm).not.toHaveBeenCalled()

  // The type 1 makes the update forced, so no question is asked and the popup page is opened.
  serve({ ...info, update_type: 1 })
  const push = vi.spyOn(navigation, 'push').mockRejectedValueOnce(new Error('no such page'))
  await expect(promptAppUpdate()).resolves.toBe(false)
  expect(push).toHaveBeenCalledWith('/pages/popup/popup')
  // The store is filled before the page is pushed, so it holds the result even though the push
  // failed.
  expect(store.state.popup).toMatchObject({ grade_state: 2, updateInfo: { available: true } })

  push.mockResolvedValue()
  await expect(promptAppUpdate()).resolves.toBe(true)
  await expect(promptAppUpdate()).resolves.toBe(true)
  // One failed push and two good ones: a forced update is not remembered, and each call opens the
  // page again.
  expect(push).toHaveBeenCalledTimes(3)
  await openPages({ 'pages/popup/popup': () => null })
  await expect(promptAppUpdate()).resolves.toBe(true)
  // With the popup already on top, the call answers true without another push.
  expect(push).toHaveBeenCalledTimes(3)

  serve({ ...info, update_type: null, link: '' })
  await expect(promptAppUpdate()).resolves.toBe(false)
  expect(feedback.toast).toHaveBeenCalledWith('更新地址尚未配置，请稍后重试')

  serve(info)
  vi.mocked(openExternalLink).mockRejectedValueOnce(new Error('没有可用的应用'))
  // The update had begun, so the answer is true; the failure that follows makes the next call ask
  // again.
  await expect(promptAppUpdate()).resolves.toBe(true)
  expect(feedback.toast).toHaveBeenCalledWith('没有可用的应用')

  confirm.mockClear().mockResolvedValueOnce(false)
  appLink.mockClear()
  // Both calls share one promise, and the refusal stays for the third: one request and one
  // question in all.
  const answers = await Promise.all([promptAppUpdate(), promptAppUpdate()])
  expect([...answers, await promptAppUpdate()]).toEqual([false, false, false])
  expect(appLink).toHaveBeenCalledOnce()
  expect(confirm).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({
      title: '发现新版本 V6.5.0',
      versions: '当前版本：V6.4.8（475）\n服务端版本号：480',
      content: '更快\n更稳',
    }),
  )
})
