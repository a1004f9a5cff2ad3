import { expect, follow, openAs, press, shown, signIn, test } from './app'

const route = 'pagesUser/set/index'

test('the teen mode keeps the member from strangers until a code ends it', async ({ page }) => {
  const settings = shown(page, route)
  const teenMode = settings.getByRole('switch', { name: '青少年模式' })
  const chat = 'pagesChat/chat/chat'
  const refusal = shown(page, chat).getByRole('button', { name: '青少年模式开启，禁止与非好友发送消息' })
  const writeToStranger = () => follow(page, `${chat}?conversation_id=single_tavlo_1_tavlo_66`)

  await openAs(page, 'zhoujianing', route)
  await settings.getByText('青少年模式').tap()
  await expect(teenMode).toBeChecked()
  await writeToStranger()
  await expect(refusal).toBeVisible()
  await page.goBack()

  await settings.getByText('青少年模式').tap()
  const dialog = page.getByRole('dialog', { name: '关闭青少年模式' })
  const captcha = await dialog.getByRole('button', { name: '换一张图形验证码' }).locator('img').getAttribute('src')
  const digits = [...decodeURIComponent(captcha!).matchAll(/>(\d)</g)].map(([, digit]) => digit)
  await dialog.getByLabel('图形验证码', { exact: true }).fill(digits.join(''))
  await press(dialog, '发送验证码')
  await expect(dialog.getByText(/^\d+s$/)).toBeVisible()
  await dialog.getByLabel('验证码', { exact: true }).fill('000000')
  await press(dialog, '确认关闭')
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible()
  await dialog.getByLabel('验证码', { exact: true }).fill('123456')
  await press(dialog, '确认关闭')
  await expect(dialog).toBeHidden()
  await expect(teenMode).not.toBeChecked()
  await writeToStranger()
  await expect(shown(page, chat).getByRole('button', { name: '打招呼' })).toBeVisible()
  await expect(refusal).toBeHidden()
})

test('nothing is left of a member who closes the account, and the number can begin anew', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  await press(shown(page, route), '更多设置')
  await press(shown(page, route), '注销账号')
  await press(page.getByRole('dialog', { name: '注销账号' }), '注销')
  await expect(shown(page, 'pages/index/index')).toBeVisible()
  await expect(page.getByText('您当前为游客访问')).toBeVisible()

  await follow(page, 'pagesUser/card/myCard?id=1')
  await expect(page.getByText('该用户不存在').first()).toBeVisible()
  await follow(page, 'pages/mine/index')
  await press(shown(page), '设置中心')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
  await expect(page.getByText('周嘉宁')).toHaveCount(0)
})
