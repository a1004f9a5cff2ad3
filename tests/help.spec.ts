import { disturb, expect, openAs, pickFiles, picture, press, shown, signIn, test } from './app'

test('a guest finds an answer by its category and by a word, also after a bad connection', async ({ page }) => {
  await disturb(page, '/help/list', { code: 500, message: '服务繁忙，请稍后重试' })
  await page.goto('/#/pagesUser/help/helpCenter')
  const center = shown(page, 'pagesUser/help/helpCenter')
  await expect(center).toContainText('服务繁忙，请稍后重试')
  await press(center, '重新加载')
  await expect(center.getByRole('listitem').first()).toBeVisible()

  await press(center, '问题分类')
  await press(shown(page, 'pagesUser/help/category'), '聊天与好友')
  const list = shown(page, 'pagesUser/help/questionList')
  await expect(list).toContainText('全部分类 > 聊天与好友')
  await list.getByRole('searchbox').fill('群聊')
  await list.getByRole('searchbox').press('Enter')
  await expect(list.getByRole('listitem')).toHaveText(['怎样创建群聊？'])
  await press(list, '清空')
  await press(list, '为什么不能继续给对方发消息？')

  const answer = shown(page, 'pagesUser/help/questionDetail')
  await expect(answer.getByRole('heading', { level: 1 }).last()).toHaveText('为什么不能继续给对方发消息？')
  const picture = answer.locator('.rich-text img')
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
})

test('the privacy policy names the services of the phone that shows it', async ({ page }) => {
  const policy = shown(page, 'pagesUser/policy/policy')
  const sections = policy.getByRole('heading', { name: /SDK/ })
  await page.goto('/?phone.os=ios#/pagesUser/policy/policy')
  await expect(sections).toHaveText(['1.3 集成第三方SDK说明'])
  await page.goto('about:blank')
  await page.goto('/?phone.os=Android#/pagesUser/policy/policy')
  await expect(policy).toContainText('您的资料和您的人脉属于您')
  await expect(sections).toHaveText(['安卓端第三方 SDK 个人信息处理清单'])
})

test('a member lets somebody in again, and still finds everybody else', async ({ page }) => {
  await openAs(page, 'renzimo', 'pagesBlock/index/blockSetting')
  const list = shown(page, 'pagesBlock/index/blockSetting')
  const cards = list.getByRole('article')
  await expect(cards.first()).toBeVisible()
  await press(cards.first(), '取消屏蔽')
  await press(page.getByRole('dialog', { name: '提示' }), '确定')
  await expect(page.getByText('取消屏蔽成功')).toBeVisible()

  await expect(async () => {
    await cards.last().scrollIntoViewIfNeeded()
    await expect(list.getByText('没有更多了')).toBeVisible({ timeout: 500 })
  }).toPass()
  await expect(cards).toHaveCount(24)

  await list.getByRole('searchbox').fill('周嘉宁')
  await list.getByRole('searchbox').press('Enter')
  await expect(cards).toHaveText([/周嘉宁信息屏蔽/])
})

test('a guest’s feedback outlasts the sign-in, and goes with nine pictures or a video', async ({ page }) => {
  test.slow()
  await page.goto('/#/pages/mine/index')
  await press(shown(page, 'pages/mine/index'), '意见反馈')
  const form = shown(page, 'pagesUser/feedback/feedback')
  await form.getByLabel('反馈内容').fill('想要深色模式')
  await press(form, /添加$/)
  await press(page, '图片')
  const colors = ['red', 'orange', 'gold', 'green', 'teal', 'blue', 'navy', 'purple', 'black']
  await pickFiles(page, colors.map(picture))
  await expect(form.getByRole('img', { name: /^图片/ })).toHaveCount(9)
  await expect(form.getByRole('button', { name: /添加$/ })).toHaveCount(0)

  await press(form, '提交')
  const sent = page.waitForRequest(/feedbacks\/add/)
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
  const { content, imgs } = (await sent).postDataJSON() as { content: string; imgs: string[] }
  const stored = await page.request.get(imgs[2]!.replace('https://', '/storage/'))
  expect([content, imgs.length, await stored.text()]).toEqual(['想要深色模式', 9, expect.stringContaining('gold')])
  await press(page.getByRole('dialog', { name: '温馨提示' }), '确定')
  await expect(shown(page, 'pages/mine/index')).toBeVisible()

  await press(shown(page, 'pages/mine/index'), '意见反馈')
  await form.getByLabel('反馈内容').fill('看这个')
  await press(form, /添加$/)
  await press(page, '视频')
  await pickFiles(page, 'backend/videos/files/harbour.mp4')
  await expect(form.getByRole('button', { name: '播放视频' })).toBeVisible()
  const second = page.waitForRequest(/feedbacks\/add/)
  await press(form, '提交')
  expect((await second).postDataJSON()).toMatchObject({ imgs: [], videos: [{ time: expect.any(Number) }] })
  await expect(page.getByRole('dialog', { name: '温馨提示' })).toContainText('感谢您的建议')
})
