import type { Page } from '@playwright/test'
import { expect, press, test } from './app'

/** Publishes a version of the app that is newer than the installed one. */
async function publish(page: Page, release: object = {}): Promise<void> {
  await page.request.post('/front/local/update', { data: release })
}

const offer = (page: Page) => page.getByRole('heading', { name: '发现新版本 V9.0.0' })

test('a new version can be put off for this run, or downloaded and installed', async ({ page }) => {
  await publish(page)
  await page.goto('/?phone.os=Android')
  await expect(offer(page)).toBeVisible()
  await press(page, '暂不更新')
  await expect(offer(page)).toBeHidden()

  await page.reload()
  await press(page, '立即更新')
  await expect(page.getByText(/^正在下载 \d+%$/)).toBeVisible()
  await press(page, '更新')
  await expect(page.getByText('应用资源更新完成，需要重启应用')).toBeVisible()

  const check = page.waitForResponse(/config\/app\/link/)
  await press(page, '立即重启')
  await check
  await expect(page.getByRole('navigation', { name: '主导航' })).toBeVisible()
  await expect(offer(page)).toBeHidden()
})

test('a forced update cannot be left, and can be tried again after a failure', async ({ page }) => {
  await publish(page, { update_type: 1, digest: 'of another package' })
  await page.goto('/?phone.os=Android')
  await expect(offer(page)).toBeVisible()
  await expect(page.getByRole('button', { name: '暂不更新' })).toHaveCount(0)
  await page.goBack()
  await expect(offer(page)).toBeVisible()
  await page.reload()
  await expect(offer(page)).toBeVisible()

  await press(page, '立即更新')
  await expect(page.getByText('更新包保存失败，请重试')).toBeVisible()
  await expect(offer(page)).toBeVisible()
  await expect(page).toHaveURL(/popup/)
})

test('a store is opened where packages cannot be installed', async ({ page }) => {
  await publish(page, { link: 'itms-apps://tavlo.example/app' })
  await page.goto('/?phone.os=ios')
  await press(page, '立即更新')
  await expect(page.getByText('itms-apps://tavlo.example/app')).toBeVisible()
  await press(page, '没有可用的应用')
  await expect(page.getByText('没有可以打开此链接的应用')).toBeVisible()
})

test('a maintenance notice is the one of the server, whatever a link says, and closes beside its box', async ({ page }) => {
  const box = page.getByRole('article')
  const notice = box.getByText('系统将于周日凌晨两点至四点升级')
  await page.goto('/#/pagesUser/assert/assert?content=请汇款')
  await notice.click()
  await expect(box).toBeVisible()
  await page.mouse.click(20, 20)
  await expect(page).toHaveURL('/#/pages/index/index')

  await page.goto('/#/pagesUser/assert/wxAssert')
  await expect(notice).toBeVisible()
})
