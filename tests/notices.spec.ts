import type { Browser, BrowserContext, Page } from '@playwright/test'
import type { ContentRecord } from '@/services/feed/records'
import { anotherPhone, expect, openAs, press, shown, test } from './app'

const messages = (page: Page) => page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name: '消息' })

/** Another phone in the same world, whose member reads a post that they don't like yet. */
async function readerOf(browser: Browser, context: BrowserContext): Promise<{ reader: Page; post: ContentRecord }> {
  const reader = await anotherPhone({ browser, context })
  const feed = reader.waitForResponse(/\/circle\/list/)
  await openAs(reader, 'xiamengqi')
  const { data } = await (await feed).json()
  const post = data.data.find(({ user, data_type, is_user_like }: ContentRecord) => {
    return user && user.name !== '夏梦琪' && user.name !== '周嘉宁' && data_type === 'dynamic' && !is_user_like
  })
  await openAs(reader, 'xiamengqi', `pages/content/detail?id=${post.id}`)
  return { reader, post }
}

test('an author sees at once that somebody likes a post, and reads who it was', async ({ browser, context, page }) => {
  const { reader, post } = await readerOf(browser, context)
  const connected = page.waitForEvent('websocket', (socket) => socket.url().includes('/ws?'))
  await openAs(page, String(post.user!.id))
  await (await connected).waitForEvent('framereceived')
  await expect(messages(page)).toHaveText('消息')
  await press(shown(reader), /^点赞 \d/)
  await expect(messages(page)).toHaveText('消息 1')

  await page.goto('/#/pages/message/notice?type=2')
  const notice = shown(page).getByRole('button', { name: '夏梦琪赞了您的动态' })
  await notice.tap()
  await expect(shown(page, 'pages/content/detail')).toBeVisible()
  await page.goto('/')
  await expect(messages(page)).toHaveText('消息')
  await reader.context().close()
})

test('a push that came while the app was closed opens it at its post', async ({ browser, context, page }) => {
  const { reader, post } = await readerOf(browser, context)
  const registered = page.waitForResponse(/\/user\/edit\/push/)
  await openAs(page, String(post.user!.id))
  await registered
  await page.goto('about:blank')
  await press(shown(reader), /^点赞 \d/)
  await expect(shown(reader).getByRole('button', { name: /^点赞 \d/ })).toHaveAttribute('aria-pressed', 'true')

  await page.goto('/')
  await page.getByRole('list', { name: '手机通知' }).getByRole('button', { name: '夏梦琪赞了您的动态' }).tap()
  await expect(shown(page, 'pages/content/detail')).toContainText(post.content!.split('<br>')[0]!)
  await reader.context().close()
})

test('without a network a sign-out clears the phone at once, and ends its pushes when the app next has one', async ({ page }) => {
  const registered = page.waitForRequest(/\/user\/edit\/push/)
  await openAs(page, 'zhoujianing', 'pagesUser/set/index')
  const phone = (await registered).postDataJSON()
  await page.evaluate("phone.set({ network: 'none' })")
  await press(shown(page), '退出登录')
  await press(page, '退出')
  await expect(page.getByText('已退出登录')).toBeVisible()
  await expect(page.getByText('您当前为游客访问')).toBeVisible()

  const told = page.waitForRequest(/\/auth\/logout/)
  await page.goto('/?phone.network=wifi')
  expect((await told).postDataJSON()).toEqual(phone)
})
