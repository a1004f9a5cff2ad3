import { expect, follow, openAs, press, shown, test } from './app'

for (const [route, scroller, choice] of [
  ['pages/message/index', '.scroller', '好友'],
  ['pages/platform/index', '.scroll-view', '商会协会'],
] as const) {
  test(`a list begins at its top after a choice: ${route}`, async ({ page }) => {
    await openAs(page, 'zhoujianing', route)
    const list = shown(page).locator(scroller).last()
    const scrolled = () => list.evaluate((element) => element.scrollTop)
    await expect(async () => {
      await list.evaluate((element) => element.scrollBy(0, 500))
      expect(await scrolled()).toBeGreaterThan(900)
    }).toPass()
    await press(shown(page), choice)
    await expect.poll(scrolled).toBe(0)
  })
}

/** More than there is room for on a screen. */
const many = Array.from({ length: 200 }, (_, id) => ({ id: id + 1, tag_name: `徒步${id + 1}` }))

for (const [kind, route, opener, placeholder] of [
  ['interests', 'pagesRegistered/hobby', '', '输入兴趣名称'],
  ['tags', 'pagesSelfConnect/selfAdd/selfAdd', /^人脉标签/, '搜索标签'],
] as const) {
  test(`what a search for ${kind} finds begins at its top`, async ({ page }) => {
    await page.route(/tag_name=/, (call) => call.fulfill({ json: { code: 200, data: many } }))
    await openAs(page, 'zhoujianing', 'pages/mine/index')
    await follow(page, route)
    if (opener) await press(shown(page, route), opener)
    await page.getByText('徒步200', { exact: true }).scrollIntoViewIfNeeded()
    const field = page.getByPlaceholder(placeholder)
    await field.fill('徒步')
    await field.press('Enter')
    await expect(page.getByText('徒步1', { exact: true })).toBeInViewport()
  })
}
