import type { Page } from '@playwright/test'
import { anotherPhone, disturb, expect, follow, openAs, press, shown, test } from './app'

const route = 'pagesHome/index/my'
const tab = (page: Page, name: string) => shown(page, route).getByRole('tab', { name })

/** Taps on what still moves scroll the page, which closes the menu. */
async function choose(page: Page, name: string): Promise<void> {
  const item = page.getByRole('button', { name, exact: true })
  await item.evaluate((element) => Promise.all(element.getAnimations().map(({ finished }) => finished)))
  await item.tap()
}

test('whom a member blocks sees no more of them, until the block is lifted', async ({ page, browser, context }) => {
  const other = await anotherPhone({ browser, context })
  const refusal = other.getByText('你已被该用户屏蔽，无法查看该用户信息')
  await openAs(page, 'zhoujianing', `${route}?id=4`)
  await press(shown(page, route), '设置')
  await choose(page, '屏蔽用户')
  await press(page.getByRole('dialog', { name: '是否屏蔽该用户？' }), '确定')
  await expect(page.getByText('已屏蔽')).toBeVisible()
  await openAs(other, 'chenguodong', `${route}?id=1`)
  await expect(refusal).toBeVisible()

  await press(shown(page, route), '设置')
  await choose(page, '取消屏蔽')
  await expect(page.getByText('已取消屏蔽')).toBeVisible()
  await other.reload()
  await expect(shown(other, route)).toContainText('周嘉宁')
  await expect(refusal).toBeHidden()
})

test('each tab of a member keeps its place', async ({ page }) => {
  await openAs(page, 'zhoujianing', `${route}?id=&user_type=1`)
  const post = shown(page, route).getByRole('article').filter({ visible: true }).nth(8)
  const placeOf = async () => (await post.boundingBox())?.y
  await post.evaluate((row) => row.scrollIntoView({ block: 'center', behavior: 'instant' }))
  const place = await placeOf()

  await tab(page, '商品橱窗').tap()
  const goods = shown(page, route).getByRole('heading', { name: '云帆设备联网盒子' })
  await expect(goods).toBeInViewport()
  const answer = page.waitForResponse(/dynamics\/list/)
  await tab(page, '人脉圈').tap()
  expect(await placeOf()).toBeCloseTo(place!, 0)
  // Newer rows move nothing either.
  await answer
  await expect(shown(page, route).getByText('没有更多了').filter({ visible: true })).toHaveCount(1)
  expect(await placeOf()).toBeCloseTo(place!, 0)
})

test('large counts lie beside each other', async ({ page }) => {
  await page.route(/circle\/user\/detail/, async (call) => {
    const answer = await (await call.fetch()).json()
    Object.assign(answer.data, { dynamics_count: 123456, user_concerns_count: 123456, user_fans_count: 123456 })
    await call.fulfill({ json: answer })
  })
  await openAs(page, 'zhoujianing', `${route}?id=4`)
  const counts = shown(page, route).getByText('123456')
  await expect(counts).toHaveCount(3)
  const ends = await counts.evaluateAll((all) =>
    all.map((count) => {
      const range = document.createRange()
      range.selectNodeContents(count)
      const { left, right } = range.getBoundingClientRect()
      return [left, right]
    }),
  )
  expect(ends.flat()).toEqual(ends.flat().toSorted((one, other) => one - other))
})

test('nothing tells of a wait that is over at once', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/mine/index')
  await expect(shown(page)).toBeVisible()
  for (const path of ['/circle/user/detail', '/circle/user/dynamics/list']) await disturb(page, path, { delay: 60_000 })
  const held = await page.addStyleTag({ content: '* { animation-play-state: paused !important }' })
  await follow(page, `${route}?id=4`)
  const [name, posts] = ['Tavlo人脉', '加载中...'].map((label) => shown(page, route).getByRole('status', { name: label }))
  await expect(name!).toHaveCSS('opacity', '0')
  await expect(posts!.locator('i')).toHaveCSS('opacity', '0')
  await held.evaluate((style) => (style as Element).remove())
  await expect(name!).toHaveCSS('opacity', '1')
  await expect(posts!.locator('i')).toHaveCSS('opacity', '1')
})
