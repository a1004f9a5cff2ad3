import type { Page } from '@playwright/test'
import type { ContentRecord } from '@/services/feed/records'
import { expect, openAs, press, shown, signIn, swipe, test } from './app'

const feed = (page: Page) => shown(page, 'pages/index/index').getByRole('article')
const detail = (page: Page) => shown(page, 'pages/content/detail')
const comment = (page: Page, text: string) =>
  detail(page).getByRole('article').filter({ hasText: text }).last()

/** Writes into the composer that has just opened. */
async function write(page: Page, text: string): Promise<void> {
  await page.getByRole('dialog', { name: '评论' }).getByRole('textbox').fill(text)
  await press(page, '发送')
  await expect(comment(page, text)).toBeVisible()
}

/** The server's record of the first post in the feed that is like this. */
async function findPost(page: Page, isWanted: (post: ContentRecord) => unknown): Promise<ContentRecord> {
  const answer = page.waitForResponse(/\/circle\/list/)
  await page.goto('/')
  const { data } = await (await answer).json()
  return data.data.find(isWanted)
}

test('a guest reads a post, and writes a comment after the sign-in', async ({ page }) => {
  await page.goto('/')
  await feed(page).first().locator('time').tap()
  await expect(detail(page).getByRole('heading', { name: '评论列表' })).toBeVisible()
  await press(page, /^评论 \d/)
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200003')
  await write(page, '明天过去看看')
  await page.goBack()
  await expect(feed(page).first()).toBeVisible()
})

test('the pictures of a post are swiped through, however the phone is held', async ({ page }) => {
  const { id, imgs } = await findPost(page, (post) => (post.imgs?.length ?? 0) > 2 && post.data_type === 'dynamic')
  await openAs(page, 'zhoujianing', `pages/content/detail?id=${id}`)
  const frame = detail(page).locator('.van-swipe')
  const fills = (picture: number) =>
    expect(async () => {
      const place = await detail(page).getByLabel(`查看图片${picture}`).boundingBox()
      expect(place).toEqual(await frame.boundingBox())
    }).toPass({ intervals: [100] })
  const upright = page.viewportSize()!

  for (const size of [upright, { width: upright.height, height: upright.width }, upright]) {
    await page.setViewportSize(size)
    await fills(1)
    await frame.evaluate((element) => element.scrollIntoView({ block: 'center' }))
    for (const [index] of imgs!.entries()) {
      await swipe(page, frame)
      await fills(((index + 1) % imgs!.length) + 1)
    }
  }
})

test('an author comments, replies, likes and deletes, and the feed follows', async ({ page }) => {
  const { user, content } = await findPost(page, (post) => post.user && post.data_type === 'dynamic')
  await openAs(page, String(user!.id))
  const card = feed(page).filter({ hasText: content!.split('<br>')[0] })
  await card.locator('time').tap()
  await press(page, '说点什么吧')
  await write(page, '还有三箱，先到先得')
  const first = comment(page, '还有三箱，先到先得')
  await press(first, '点赞')
  await expect(first.getByRole('button', { name: '点赞' })).toHaveText('1')
  await press(first, '回复')
  await write(page, '都订完了')

  await page.goBack()
  await expect(card).toContainText('还有三箱，先到先得')
  await card.locator('time').tap()
  await press(comment(page, '都订完了'), '删除')
  await press(page, '确定')
  await expect(comment(page, '都订完了')).toBeHidden()
  await press(page, '删除动态')
  await press(page, '确定')
  await expect(feed(page).first()).toBeVisible()
  await expect(card).toBeHidden()
})

test('a comment that was begun is there again after a restart', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  await feed(page).first().locator('time').tap()
  await press(page, '说点什么吧')
  const field = page.getByRole('dialog', { name: '评论' }).getByRole('textbox')
  await field.fill('等我想好再发')
  await page.reload()
  await press(page, '说点什么吧')
  await expect(field).toHaveValue('等我想好再发')
})

test('a playing video has the actions over it', async ({ page }) => {
  const { id } = await findPost(page, ({ videos }) => videos?.length)
  await openAs(page, 'zhoujianing', `pages/content/detail?id=${id}`)
  await press(page, '播放视频')
  const bar = page.locator('.native-view')
  await expect(bar).toBeVisible()
  await expect(page.getByRole('navigation', { name: '动态操作' })).toBeHidden()
  await bar.getByText('分享').tap({ force: true })
  await expect(page.getByRole('dialog', { name: '分享' })).toBeVisible()
  await expect(bar).toBeHidden()
  await expect(page.locator('video')).toHaveCount(0)
})
