import { expect, openAs, press, shown, test } from './app'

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
