import { expect, test } from './app'

test('a post is shared from its sheet, or its link is copied', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.goto('/#/gallery')
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const sheet = page.getByRole('dialog', { name: '分享' })

  await press('基本选项')
  await sheet.getByRole('button', { name: '微信', exact: true }).click()
  await press('发送')
  await expect(page.getByText('shared {"type":"wxSession"}')).toBeVisible()
  await expect(sheet).toBeHidden()

  await press('详情页面板')
  await sheet.getByRole('button', { name: '微信朋友圈' }).click()
  await press('发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeVisible()
  await expect(sheet).toBeHidden()

  await press('基本选项')
  await sheet.getByRole('button', { name: '复制链接' }).click()
  await expect(page.getByText('链接已复制')).toBeVisible()
  const copied = await page.evaluate(() => navigator.clipboard.readText())
  expect(copied).toBe('https://share.tavlo.example/#/?type=dynamic&id=NQ==')
})

test('a web page opens inside the app, and outside on demand', async ({ page, context }) => {
  const address = 'https://news.example/article?id=1'
  await context.route('https://news.example/**', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<h1>Outside</h1>' }),
  )
  await page.goto(`/#/pages/index/openUrl?url=${encodeURIComponent(address)}`)
  await expect(page.frameLocator('iframe').getByRole('heading', { name: 'Outside' })).toBeVisible()

  const opening = context.waitForEvent('page')
  await page.getByRole('button', { name: '在浏览器打开' }).click()
  await expect(await opening).toHaveURL(address)
})

test('an address that is no web page stays closed', async ({ page }) => {
  const address = encodeURIComponent('javascript:parent.document.title = 1')
  await page.goto(`/#/pages/index/openUrl?url=${address}`)
  await expect(page.locator('iframe')).toBeVisible()
  await expect(page.locator('iframe')).not.toHaveAttribute('src')
})

test('pages of earlier versions lead to those that took their place', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('navigation', { name: '主导航' })).toBeVisible()
  for (const [old, current] of [
    ['connect/connectWx', 'pages/connect/index'],
    ['index/my', 'pages/mine/index'],
    ['connect/nearby', 'pages/connect/index'],
    ['index/businessAssociation', 'pages/platform/index'],
    ['index/communicate?showLogin=1', 'pages/message/index?showLogin=1'],
    ['connect/connectSetting', 'pagesConnectSub/connectSetting'],
    ['connect/shareUserApp?data=%7B%7D', 'pagesConnectSub/shareUserApp?data=%7B%7D'],
  ]) {
    await page.evaluate((url) => (window.location.hash = url), `/pages/${old}`)
    await expect(page).toHaveURL(`/#/${current}`)
  }
})
