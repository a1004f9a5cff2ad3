import type { Locator, Page } from '@playwright/test'
import { disturb, expect, openAs, press, shown, signIn, test } from './app'

const posts = (page: Page) => shown(page, 'pages/index/index').getByRole('article')
const like = (page: Page, post = 0) => posts(page).nth(post).getByRole('button', { name: '点赞' }).first()

/** The post under the header, and how far it has gone below it. */
const place = (page: Page) =>
  posts(page).evaluateAll((cards) => {
    const card = cards.find((each) => each.getBoundingClientRect().bottom > 120)!
    return `${card.textContent} ${Math.round(card.getBoundingClientRect().top)}`
  })

test('a guest reads, and a like that waits for the sign-in goes out once', async ({ page }) => {
  const likes: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('/content/like/')) likes.push(request.method())
  })
  await page.goto('/')
  await expect(posts(page).first()).toBeVisible()
  await page.getByRole('tab', { name: '认证广场' }).tap()
  await expect(like(page)).toHaveAttribute('aria-pressed', 'false')
  const before = Number((await like(page).textContent()) || 0)
  await like(page).tap()
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200064')
  await expect(like(page)).toHaveAttribute('aria-pressed', 'true')
  await expect(like(page)).toHaveText(String(before + 1))
  await expect(page.getByRole('tab', { name: '认证广场', selected: true })).toBeVisible()
  expect(likes).toEqual(['POST'])
})

test('a member comments over the keyboard, and the tab bar comes back', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  const post = posts(page).first()
  const tabBar = page.getByRole('navigation', { name: '主导航' })
  await post.getByRole('button', { name: '评论' }).first().tap()
  await expect(tabBar).toBeHidden()
  await page.getByPlaceholder('输入评论...').fill('明天过去看看')
  await press(page, '发送')
  await expect(tabBar).toBeVisible()
  await expect(post.getByText('明天过去看看')).toBeVisible()
})

test('each tab keeps its place', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  for (const _ of [1, 2, 3]) await posts(page).last().scrollIntoViewIfNeeded()
  const left = await place(page)
  await page.getByRole('tab', { name: '认证广场' }).tap()
  await expect(page.getByRole('navigation', { name: '快捷入口' })).toBeInViewport()
  await press(page, '我的')
  await press(page, '首页')
  await page.getByRole('tab', { name: '全部' }).tap()
  await expect.poll(() => place(page)).toBe(left)
})

test('the shortcuts stay where they are when the pinned news comes late', async ({ page }) => {
  await page.goto('/#/pages/mine/index')
  await disturb(page, '/circle/top/data', { delay: 1500 })
  await press(page, '首页')
  const shortcuts = page.getByRole('navigation', { name: '快捷入口' })
  await expect(posts(page).first()).toBeVisible()
  const before = await shortcuts.boundingBox()
  await expect(page.getByText('置顶')).toBeVisible()
  expect(await shortcuts.boundingBox()).toEqual(before)
})

test('a first page that does not come can be asked for again', async ({ page }) => {
  await page.goto('/#/pages/mine/index')
  await disturb(page, '/circle/list', { code: 500, message: '服务器忙' })
  await press(page, '首页')
  await expect(page.getByText('服务器忙')).toBeVisible()
  await press(page, '重新加载')
  await expect(posts(page).first()).toBeVisible()
})

test('the icons that a lost network kept back come once it has returned', async ({ page, context }) => {
  const icon = /feed-heart\.png/
  await page.route(icon, (route) => route.abort(), { times: 1 })
  const missed = page.waitForEvent('requestfailed', (request) => icon.test(request.url()))
  await page.goto('/')
  await missed
  const loaded = page.waitForResponse(icon)
  await context.setOffline(true)
  await context.setOffline(false)
  await loaded
})

test('pictures that failed once come after all', async ({ page }) => {
  const failed = new Set<string>()
  await page.route(/\.(png|svg)/, (route) => {
    const url = route.request().url()
    if (failed.has(url)) return route.continue()
    failed.add(url)
    return route.abort()
  })
  await page.goto('/')
  const picture = (place: Locator) => place.locator('img').first()
  const isDrawn = ({ naturalWidth }: HTMLImageElement) => naturalWidth > 0
  const post = posts(page).first()
  for (const place of [page.getByRole('navigation', { name: '主导航' }), post.locator('.app-avatar'), post.getByRole('button', { name: '查看图片1' })])
    await expect.poll(() => picture(place).evaluate(isDrawn)).toBe(true)
  await expect(picture(post.locator('.app-avatar'))).toHaveAttribute('src', /^\/storage/)
})

test('a banner answers a press, but not a swipe', async ({ page }) => {
  await page.goto('/')
  const banner = shown(page).locator('.van-swipe-item:not([inert])').getByRole('button')
  const { x, y } = (await banner.boundingBox())!
  await page.mouse.move(x + 200, y + 40)
  await page.mouse.down()
  await expect(banner).toHaveCSS('opacity', '0.6')
  await page.mouse.move(x + 140, y + 40, { steps: 5 })
  await expect(banner).toHaveCSS('opacity', '1')
  await page.mouse.up()
})
