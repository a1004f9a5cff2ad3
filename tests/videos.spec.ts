import type { Locator, Page } from '@playwright/test'
import { expect, openAs, press, shown, test } from './app'

const feed = (page: Page) => shown(page, 'pages/video/index')
const like = (place: Locator) => place.getByRole('button', { name: '点赞', exact: true })

/** Which video plays, and whether its picture moves. */
const playing = (page: Page) =>
  page.locator('video').evaluateAll((players) =>
    (players as HTMLVideoElement[])
      .filter(({ paused, currentTime }) => !paused && currentTime > 0)
      .map(({ currentSrc }) => currentSrc.split('/').at(-1)),
  )

/** Scrolls the home tab to its videos and tells where they stand. */
async function findStrip(page: Page): Promise<Locator> {
  const strip = page.locator('.strip')
  await expect(async () => {
    await page.getByRole('article').last().scrollIntoViewIfNeeded({ timeout: 1000 })
    await expect(strip).toBeAttached({ timeout: 500 })
  }).toPass()
  await strip.scrollIntoViewIfNeeded()
  return strip
}

async function swipe(page: Page, distance: number): Promise<void> {
  const client = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 150, y }] })
  await touch('touchStart', 400)
  await touch('touchMove', 400 + distance / 2)
  await touch('touchMove', 400 + distance)
  await touch('touchEnd')
}

test('a member swipes through videos, likes and comments, and finds the home tab as it was', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  const strip = await findStrip(page)
  const place = () => strip.evaluate((element) => element.getBoundingClientRect().top)
  await strip.getByRole('button').first().tap()
  const before = await place()
  await expect.poll(() => playing(page)).toHaveLength(1)
  const [first] = await playing(page)

  await swipe(page, -200)
  await expect.poll(async () => (await playing(page)).filter((name) => name !== first)).toHaveLength(1)
  await expect(page.locator('video')).toHaveCount(3)

  // It would go on to the next video by itself.
  await press(feed(page), '暂停')
  await expect.poll(() => playing(page)).toEqual([])
  const wasLiked = (await like(feed(page)).getAttribute('aria-pressed')) === 'true'
  await like(feed(page)).tap()
  await expect(like(feed(page))).toHaveAttribute('aria-pressed', String(!wasLiked))

  await feed(page).getByRole('button', { name: '评论', exact: true }).tap()
  // The post above the strip, which has the same video, becomes lower meanwhile.
  const none = { json: { code: 200, data: { data: [], total: 0 } } }
  await page.route(/comment\/list.*limit=3/, (route) => route.fulfill(none))
  const comments = page.getByRole('dialog', { name: '评论' })
  await comments.getByPlaceholder('说点什么…').pressSequentially('666')
  await press(comments, '发送')
  await expect(comments.getByText('666')).toBeVisible()

  await page.goBack()
  await expect(comments).toBeHidden()
  await press(feed(page), '返回')
  await expect(shown(page, 'pages/index/index')).toBeVisible()
  await expect.poll(place).toBeCloseTo(before, 0)
})

test('the other list of videos answers the press', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/video/index')
  const tab = feed(page).getByRole('tab', { selected: false }).first()
  await tab.hover()
  await page.mouse.down()
  await expect(tab).toHaveCSS('opacity', '0.6')
  await page.mouse.up()
})

test('a video fills a tablet that was turned under the comments', async ({ page }) => {
  await page.setViewportSize({ width: 1024, height: 768 })
  await openAs(page, 'zhoujianing', 'pages/video/index?id=391')
  await feed(page).getByRole('button', { name: '评论', exact: true }).tap()
  await expect(page.getByRole('dialog', { name: '评论' })).toBeVisible()
  await page.setViewportSize({ width: 768, height: 1024 })
  await page.goBack()
  const seekBar = feed(page).getByRole('slider', { name: '播放进度' })
  await expect.poll(async () => (await seekBar.boundingBox())?.y).toBeGreaterThan(900)
})

test.describe('on a phone held sideways', () => {
  test.use({ viewport: { width: 667, height: 375 } })

  test('all that one can do with a video stays on the screen', async ({ page }) => {
    await openAs(page, 'zhoujianing', 'pages/video/index')
    await feed(page).getByRole('tab', { name: '热榜' }).tap()
    const tools = page.getByRole('complementary', { name: '视频操作' }).getByRole('button')
    await expect(tools.first()).toHaveAccessibleName(/^查看.+的主页$/)
    for (const tool of await tools.all()) await expect(tool).toBeInViewport({ ratio: 1 })
  })
})
