import { addMedia, disturb, expect, follow, openAs, picture, press, shown, test } from './app'

const route = 'pagesHome/index/addDynamic'

test('a text with a topic is written, refused, mended and published', async ({ page }) => {
  const form = shown(page, route)
  const text = form.getByRole('textbox', { name: '动态内容' })

  await openAs(page, 'zhoujianing')
  await follow(page, route)
  await text.fill('聊聊#冷链#与<仓储>')
  await press(form, /^关联分会/)
  await form.getByRole('option', { name: '越秀分会' }).tap()
  await press(form, '确认')
  await expect(form.getByRole('button', { name: /^关联分会/ })).toContainText('越秀分会')

  await disturb(page, '/circle/add', { code: 500, message: '内容包含敏感词' })
  await press(form, '发布')
  await press(form.getByRole('dialog', { name: '动态发布失败' }), '知道了')
  await expect(form.getByRole('alert')).toContainText('内容包含敏感词')

  await text.press('End')
  await page.keyboard.insertText('，早安')
  const sent = page.waitForRequest(/circle\/add/)
  await press(form, '发布')
  await expect(shown(page, 'pages/index/index')).toBeVisible()
  const link = '<a style="color: #007AFF;" href="#冷链#">#冷链#</a>'
  expect((await sent).postDataJSON()).toMatchObject({
    content: `<p>聊聊${link}与&lt;仓储&gt;，早安</p>`,
    topics: ['#冷链#'],
  })

  await follow(page, route)
  await expect(text).toHaveText('')
})

test('whoever publishes from far down the feed hears that it is out, and sees it at the top', async ({ page }) => {
  const home = shown(page, 'pages/index/index')
  await openAs(page, 'zhoujianing')
  await expect(home.getByRole('article').first()).toBeVisible()
  await home.locator('.home-feed').evaluate((feed) => feed.scrollTo(0, 5000))
  await press(home, '发布')
  await shown(page, route).getByRole('textbox', { name: '动态内容' }).fill('今天开张')
  await press(shown(page, route), '发布')
  await expect(page.getByText('发布完成')).toBeVisible()
  await expect(home.getByText('今天开张')).toBeInViewport()
})

test('pictures are sent while the member goes on with other things', async ({ page }) => {
  const form = shown(page, route)
  await openAs(page, 'zhoujianing')
  await follow(page, route)
  await addMedia(page, '图片', ['red', 'green', 'blue'].map(picture))
  const sent = page.waitForRequest(/circle\/add/)
  await press(form, '发布')
  await expect(page.getByText('正在发布中,请稍后留意发布结果')).toBeVisible()
  await press(page, '人脉')
  expect((await sent).postDataJSON().imgs).toHaveLength(3)
  await expect(page.getByText('发布完成')).toBeVisible()
})

test('what was typed outlives the app', async ({ page }) => {
  const text = shown(page, route).getByRole('textbox', { name: '动态内容' })
  await openAs(page, 'zhoujianing', route)
  await text.fill('写到一半')
  await page.reload()
  await expect(text).toHaveText('写到一半')
})
