import { expect, follow, press, test } from './app'

test('shares to WeChat, and tells only of what the member cannot know', async ({ page }) => {
  await page.goto('/#/gallery')
  const specimen = (title: string) =>
    page.getByRole('figure').filter({ has: page.getByText(title, { exact: true }) })
  const last = specimen('分享记录').getByRole('listitem').first()

  await press(specimen('分享内容'), '微信好友')
  await press(page.getByRole('dialog'), '发送')
  await expect(page.getByText('分享成功')).toBeVisible()
  await expect(last).toContainText('微信好友 · 发送')

  await press(specimen('分享内容'), '微信好友')
  await press(page.getByRole('dialog'), '发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeVisible()
  await expect(last).toContainText('微信好友 · 发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeHidden()

  await press(specimen('分享内容'), '朋友圈')
  await press(page.getByRole('dialog'), '取消')
  await expect(last).toContainText('微信朋友圈 · 取消')
  await expect(page.getByRole('status').filter({ hasText: '分享' })).toBeHidden()
})

test('a post is shared from its sheet, or its link is copied', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.goto('/#/gallery')
  const sheet = page.getByRole('dialog', { name: '分享' })

  await press(page, '基本选项')
  await press(sheet, '微信')
  await press(page.getByRole('dialog').last(), '发送')
  await expect(page.getByText('shared {"type":"wxSession"}')).toBeVisible()
  await expect(sheet).toBeHidden()

  await press(page, '详情页面板')
  await press(sheet, '微信朋友圈')
  await press(page, '发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeVisible()
  await expect(sheet).toBeHidden()

  await press(page, '基本选项')
  await press(sheet, '复制链接')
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
  await press(page, '在浏览器打开')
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
  for (const [old, current] of [
    ['connect/connectWx', 'pages/connect/index'],
    ['index/my', 'pages/mine/index'],
    ['connect/nearby', 'pages/connect/index'],
    ['index/businessAssociation', 'pages/platform/index'],
    ['index/communicate?showLogin=1', 'pages/message/index?showLogin=1'],
    ['connect/connectSetting', 'pagesConnectSub/connectSetting'],
    ['connect/shareUserApp?data=%7B%7D', 'pagesConnectSub/shareUserApp?data=%7B%7D'],
  ] as const) {
    await follow(page, `pages/${old}`)
    await expect(page).toHaveURL(`/#/${current}`)
  }
})
