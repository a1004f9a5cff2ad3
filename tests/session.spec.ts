import type { Page } from '@playwright/test'
import { disturb, endSession, expect, openAs, press, shown, signIn, test } from './app'

interface TrackingRecord {
  action: string
  tourist_id?: string
}

async function tracked(page: Page): Promise<TrackingRecord[]> {
  return (await page.request.get('/front/local/tracking')).json()
}

test('a reload keeps the member signed in', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'gallery')
  const member = page.getByText('已登录：周嘉宁')
  await expect(member).toBeVisible()
  await page.reload()
  await expect(member).toBeVisible()
})

test('a page that is loaded anew knows its member, however slowly the server tells', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesUser/setting/bindWechat')
  await expect(page.getByText('已绑定微信', { exact: true })).toBeVisible()
  await disturb(page, '/v2/user/detail', { delay: 1000 })
  await page.reload()
  await expect(page.getByText('已绑定微信', { exact: true })).toBeVisible()
})

test('a member who opens the app offline is no guest, and back with the network', async ({ page }) => {
  await openAs(page, 'zhoujianing')
  // Only members are told how many there are.
  const count = page.getByRole('button', { name: /老板增至/ })
  await expect(count).toBeVisible()
  await page.clock.install()
  await page.goto('/?phone.network=none')
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
  await page.clock.runFor(20_000)
  await expect(page.getByText('网络不可用，请检查网络设置')).toBeVisible()
  await expect(page.getByText('您当前为游客访问')).toBeHidden()

  await page.evaluate("phone.set({ network: 'wifi' })")
  await expect(count).toBeVisible()
})

test('a session that the server refuses leads to the home tab, and a sign-in back', async ({ page }) => {
  await disturb(page, '/v2/user/detail', { code: 401 })
  await disturb(page, '/v2/auth/refresh', { code: 401 })
  await page.goto('/?as=zhoujianing#/pagesUser/about/about')
  const popup = page.getByRole('dialog', { name: '登录' })
  await expect(popup).toBeVisible()
  await expect(page).toHaveURL(/#\/pages\/index\/index/)

  await signIn(popup, '13800200001')
  await expect(page).toHaveURL(/#\/pagesUser\/about\/about/)
  await expect(shown(page, 'pagesUser/about/about')).toBeVisible()
})

test('a private contact is shown to its member alone, also where their session has ended', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/connect/index')
  await press(page, '我的人脉')
  await shown(page).getByRole('article').first().getByRole('heading').tap()
  const detail = shown(page, 'pagesSelfConnect/selfDetail/selfDetail')
  const contact = detail.getByRole('main').getByRole('heading').first()
  const name = (await contact.textContent())!

  await press(detail, '编辑')
  const field = shown(page, 'pagesSelfConnect/selfAdd/selfAdd').getByRole('textbox', { name: '姓名' })
  await field.fill('展会上见过')
  let popup = await endSession(page)
  await expect(field).toBeHidden()
  await signIn(popup, '13800200001')
  await expect(field).toHaveValue('展会上见过')
  await page.goBack()
  await press(page, '离开')

  await expect(contact).toBeVisible()
  popup = await endSession(page)
  await expect(detail).not.toContainText(name)
  await signIn(popup, '13800200002')
  await expect(detail).toContainText('该人脉不存在或已删除')
})

test('the next member sees all their chats, whomever the former one has looked for', async ({ page }) => {
  const inbox = shown(page, 'pages/message/index')
  await openAs(page, 'zhoujianing', 'pages/message/index')
  await inbox.getByPlaceholder('请输入用户相关内容').fill('梁伟豪')
  await signIn(await endSession(page), '13800200002')
  await expect(inbox.getByRole('button', { name: '马晓峰' })).toBeVisible()
})

test('what guests and members do is recorded', async ({ page }) => {
  await page.goto('/')
  await press(page, '人脉')
  await press(shown(page, 'pages/connect/index'), '关闭游客登录提示')
  const actions = async () => (await tracked(page)).map(({ action }) => action)
  await expect.poll(actions).toEqual(
    expect.arrayContaining([
      '应用启动',
      'Tavlo人脉-进入页面',
      'Tavlo人脉-离开页面',
      '人脉-进入页面',
      '人脉-点击底部导航-切换页面',
      expect.stringMatching(/^人脉-点击.+-.+/),
    ]),
  )
  const guests = new Set((await tracked(page)).map(({ tourist_id }) => tourist_id))
  expect([...guests]).toEqual([expect.stringMatching(/^[\da-f-]{36}$/)])
})
