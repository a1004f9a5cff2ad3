import type { Page } from '@playwright/test'
import { expect, test } from './app'

const mobile = '13800200001'
const guestTip = (page: Page) => page.getByText('您当前为游客访问')

interface TrackingRecord {
  key: string
  action: string
  user_id?: number
  tourist_id?: string
}

async function tracked(page: Page): Promise<TrackingRecord[]> {
  return (await page.request.get('/front/local/tracking')).json()
}

/** How often the app has come to the front with this member signed in. */
async function arrivals(page: Page): Promise<number> {
  const records = await tracked(page)
  return records.filter(({ key, user_id }) => key === 'show' && user_id).length
}

async function openAsMember(page: Page, route = 'pages/index/index'): Promise<void> {
  await page.goto(`/?as=${mobile}#/${route}`)
  await expect.poll(() => arrivals(page)).toBe(1)
}

test('a reload keeps the member signed in', async ({ page }) => {
  await openAsMember(page)
  await page.reload()
  await expect.poll(() => arrivals(page)).toBe(2)
  await expect(guestTip(page)).toBeHidden()
})

test('a member who opens the app offline is back with the network', async ({ page }) => {
  await openAsMember(page)
  await page.clock.install()
  await page.goto('/?phone.network=none')
  await expect(page.getByRole('button', { name: '首页' })).toBeVisible()
  await page.clock.runFor(20_000)
  await expect(guestTip(page)).toBeVisible()

  await page.evaluate("phone.set({ network: 'wifi' })")
  await expect(guestTip(page)).toBeHidden()
  await expect.poll(() => arrivals(page)).toBe(2)
})

test('a session that the server refuses leads to the home tab, and a sign-in back', async ({
  page,
}) => {
  await openAsMember(page, 'pagesUser/about/about')
  for (const path of ['/v2/user/detail', '/v2/auth/refresh']) {
    await page.request.post('/front/local/fail', { data: { path, code: 401 } })
  }
  await page.reload()
  const popup = page.getByRole('dialog', { name: '登录' })
  await popup.getByRole('button', { name: '使用短信验证码登录' }).click()
  await expect(page).toHaveURL(/#\/pages\/index\/index/)

  await popup.getByLabel('手机号').fill(mobile)
  await popup.getByLabel('验证码').fill('123456')
  await popup.getByRole('checkbox').check()
  await popup.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/#\/pagesUser\/about\/about/)
  await expect(page.getByRole('heading', { name: '关于我们' }).first()).toBeVisible()
})

test('what guests and members do is recorded', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '人脉' }).click()
  const connections = page.locator('[data-route="pages/connect/index"]')
  await connections.getByRole('button', { name: '关闭游客登录提示' }).click()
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
