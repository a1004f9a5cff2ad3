import { expect, follow, openAs, press, shown, test } from './app'

test.use({ viewport: { width: 1440, height: 900 }, isMobile: false })

test('on a computer, the app and what lies over it are a column in the middle', async ({ page }) => {
  const edges = () =>
    page.locator('#app *').evaluateAll((elements) => {
      const fixed = elements.filter((element) => getComputedStyle(element).position === 'fixed')
      const boxes = fixed.map((element) => element.getBoundingClientRect()).filter(({ width }) => width)
      return [Math.min(...boxes.map(({ left }) => left)), Math.max(...boxes.map(({ right }) => right))]
    })
  await openAs(page, 'zhoujianing', 'gallery')
  await press(shown(page), '操作菜单')
  await expect(page.getByRole('button', { name: '置顶' })).toBeVisible()
  expect(await edges()).toEqual([336, 1104])
})

test('the keyboard scrolls a list as soon as its page is open', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  const first = shown(page).getByRole('heading', { name: '欧阳倩' })
  // The keys are heard once the first page stands, and on others once they have slid in.
  const scrollsBy = (key: string) =>
    expect(async () => {
      await page.keyboard.press(key)
      await expect(first).not.toBeInViewport({ timeout: 1000 })
    }).toPass()

  await press(page, '人脉')
  await expect(first).toBeInViewport()
  await scrollsBy('PageDown')

  await press(page, '查看全部人脉')
  await expect(shown(page).getByRole('heading', { level: 1 })).toBeFocused()
  await expect(first).toBeInViewport()
  await scrollsBy('End')
})

test('settings, and buttons that stand alone, are no wider than forms', async ({ page }) => {
  const wide = [
    ['pagesPackages/im/editGroupNotice?group_id=chat_222', '发布'],
    ['pagesUser/setting/bindWechat', '返回'],
    ['pagesDownload/downLoadAppTips', '复制链接到浏览器打开'],
  ] as const
  await openAs(page, 'zhoujianing')
  for (const [route, name] of wide) {
    await follow(page, route)
    const button = shown(page, route.split('?')[0]).locator('main').getByRole('button', { name, exact: true })
    await expect.poll(async () => (await button.boundingBox())?.width).toBeLessThan(500)
  }
})

test('the covers of activities have the same shape as on phones', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesContacts/index/activity/index')
  const cover = shown(page).getByRole('article').first().locator('.cover')
  const { width, height } = (await cover.boundingBox())!
  expect(width / height).toBeLessThan(2)
})
