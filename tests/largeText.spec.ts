import type { Page } from '@playwright/test'
import { expect, openAs, press, shown, test } from './app'

/** What a browser does for those who have set a larger text. */
const enlarge = (page: Page, percent: number) =>
  page.addStyleTag({ content: `html { text-size-adjust: ${percent}% !important }` })

test('the numbers of a member grow with their labels', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/mine/index')
  await enlarge(page, 200)
  const labels = shown(page).getByRole('button', { name: /排名/ })
  await expect(labels).toHaveCount(4)
  const cut = () => labels.evaluateAll((all) => all.filter((label) => label.scrollHeight > label.clientHeight).length)
  await expect.poll(cut).toBe(0)
})

test('a switch between two views keeps each label on its line', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/platform/index')
  const label = shown(page).getByRole('button', { name: '商会协会', exact: true })
  const height = () => label.evaluate((button) => button.scrollHeight)
  const before = await height()
  await enlarge(page, 150)
  await expect.poll(height).toBe(before)
})

test('all ways to share goods stay on the screen', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesGoods/goodsDetail?id=1')
  await enlarge(page, 130)
  await press(page, '分享商品')
  await expect(page.getByRole('button', { name: '复制链接' })).toBeInViewport({ ratio: 1 })
})
