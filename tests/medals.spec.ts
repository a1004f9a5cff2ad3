import type { Locator, Page } from '@playwright/test'
import { expect, openAs, press, shown, swipe, test } from './app'

/** A page that still slides in takes no finger, and one that comes down on a moving row only stops it. */
async function swipeTo(page: Page, over: Locator, text: string): Promise<void> {
  await expect(async () => {
    await swipe(page, over)
    await expect(over).toContainText(text, { timeout: 2000 })
  }).toPass()
}

test('shows a member what is missing for the next medals, and more of them at the end', async ({ page }) => {
  await openAs(page, 'abudu', 'pagesHome/honor/honor?userId=1&userName=周嘉宁')
  const medals = shown(page, 'pagesHome/honor/honor')
  const middle = medals.locator('figure.shown')
  await expect(page.getByText('周嘉宁的勋章')).toBeVisible()
  await expect(middle).toContainText('银牌三星')
  await swipeTo(page, middle, '银牌二星')

  await press(medals, /^金牌三星/)
  const detail = shown(page, 'pagesHome/honor/gongDetailSwiper')
  const medal = detail.locator('article.shown')
  await expect(medal).toContainText('( 还差 28 人获得达成 )')
  await swipeTo(page, medal, '翡翠一星')
  await expect(detail.locator('li')).toHaveCount(15)
  await swipeTo(page, medal, '翡翠二星')
})

test('beside five medals, the first is named in full', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesHome/index/my?id=1&user_type=1')
  const name = shown(page).getByRole('button', { name: '银牌三星' }).first()
  expect(await name.evaluate((button) => button.scrollWidth - button.clientWidth)).toBe(0)
})
