import { expect, openAs, test } from './app'

test('a page that is opened for a member reads nothing as a guest', async ({ page }) => {
  const read = page.waitForRequest(/region\/list/)
  await openAs(page, 'zhoujianing', 'pagesRegistered/region')
  expect((await read).headers().authorization).toMatch(/^Bearer /)
})

test('a sign-out in one tab holds in the others', async ({ context, page }) => {
  await openAs(page, 'zhoujianing', 'gallery')
  const other = await context.newPage()
  await other.goto('/#/gallery')
  await expect(other.getByText('已登录：周嘉宁')).toBeVisible()
  const isLoadedAnew = other.waitForEvent('load')
  await page.bringToFront()
  await page.getByRole('button', { name: '退出登录' }).click()
  await isLoadedAnew
  await expect(other.getByText('游客', { exact: true })).toBeVisible()
})
