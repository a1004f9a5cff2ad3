import type { Page } from '@playwright/test'
import { expect, follow, openAs, press, shown, signIn, test } from './app'

const route = 'pagesHome/index/search'
const results = (page: Page) => shown(page, route).getByRole('article')
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).tap()

async function searchFor(page: Page, keyword: string): Promise<void> {
  await shown(page).getByRole('searchbox').fill(keyword)
  await page.keyboard.press('Enter')
}

test('a member finds posts and organisations, and comes back from a post to the same place', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  await tab(page, '动态')
  await searchFor(page, '茶')
  await expect(results(page).first()).toContainText('茶')
  await tab(page, '商会协会')
  await expect(results(page).getByText('岭南茶业协会')).toBeVisible()
  await tab(page, '动态')

  const post = results(page).nth(12)
  for (const place of [5, 9, 12]) await results(page).nth(place).scrollIntoViewIfNeeded()
  const top = async () => Math.round((await post.boundingBox())!.y)
  const before = await top()
  await post.getByRole('time').tap()
  await expect(shown(page, 'pages/content/detail')).toBeVisible()
  await page.goBack()
  await expect(post).toBeInViewport()
  expect(await top()).toBe(before)
})

test('a hot topic leads to what everybody writes about it', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  await tab(page, '动态')
  await press(page, '我的第一单')
  await results(page).first().getByRole('link', { name: '#我的第一单#' }).tap()
  const topic = shown(page, 'pagesHome/index/topic')
  await expect(page.getByRole('heading', { name: '#我的第一单#' })).toBeVisible()
  for (const post of [0, 1, 2]) await expect(topic.getByRole('article').nth(post)).toContainText('#我的第一单#')
})

test('a guest sees who is nearby, and finds somebody after signing in', async ({ page }) => {
  await page.goto('/')
  await follow(page, route)
  await expect(results(page).first()).toBeVisible()
  await searchFor(page, '梁伟豪')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
  await expect(results(page)).toHaveCount(1)
  await expect(results(page)).toContainText('广州岭南茶业有限公司')
})

test('a map shows whoever was found in full, up to the northernmost', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await openAs(page, 'zhoujianing', 'pagesContacts/index/nearContacts/usersSearch')
  await searchFor(page, '广州')
  await press(shown(page), '查看地图')
  const face = shown(page).getByRole('region', { name: '地图' }).getByRole('button', { name: '钟雪莹' })
  await expect(face).toBeInViewport({ ratio: 1 })
})
