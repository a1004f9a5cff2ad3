import type { Locator, Page } from '@playwright/test'
import { expect, openAs, press, test } from './app'

const tip = (page: Page) => page.getByRole('button', { name: '您当前为游客访问' })
const card = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true })
/** What the phone or another app on it asks. */
const system = (page: Page) => page.locator('dialog')

async function openGallery(page: Page): Promise<void> {
  await page.goto('/?phone.os=ios#/gallery')
  await expect(page.getByText('游客', { exact: true })).toBeVisible()
}

async function fillIn(place: Page | Locator, mobile: string, code: string): Promise<void> {
  await place.getByLabel('手机号', { exact: true }).fill(mobile)
  await place.getByLabel('验证码', { exact: true }).fill(code)
}

test('a new number signs up from a tab page and stays signed in', async ({ page }) => {
  await page.goto('/#/pages/mine/index')
  await tip(page).tap()
  await press(page, '使用短信验证码登录')
  await fillIn(page, '+86 139 1111 2222', '')
  await press(page, '获取验证码')
  await expect(page.getByText('验证码已发送')).toBeVisible()
  await expect(page.getByRole('button', { name: /^\d+s$/ })).toBeVisible()

  await fillIn(page, '13911112222', '000000')
  await press(page, '登录')
  await press(card(page, '隐私确认'), '确认')
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible()

  await page.getByLabel('验证码', { exact: true }).fill('123456')
  await page.getByRole('button', { name: '登录', exact: true }).dblclick()
  await expect(tip(page)).toBeHidden()
  await expect(page).toHaveURL('/#/pages/mine/index')
  await page.reload()
  await expect(page.getByRole('heading', { name: '个人中心' })).toBeVisible()
  await expect(tip(page)).toBeHidden()
})

test('without the network the form stays as typed and can be sent again', async ({ page }) => {
  await page.goto('/')
  await tip(page).tap()
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
  await press(page, '使用短信验证码登录')
  await fillIn(page, '13800200001', '123456')
  await page.evaluate("phone.set({ network: 'none' })")
  await press(page, '登录')
  await expect(page.getByRole('status')).not.toBeEmpty()
  await expect(page.getByRole('button', { name: '登录', exact: true })).toBeEnabled()
  await expect(page.getByLabel('手机号', { exact: true })).toHaveValue('13800200001')

  await page.evaluate("phone.set({ network: 'wifi' })")
  await press(page, '登录')
  await expect(tip(page)).toBeHidden()
})

test('an unknown WeChat account is bound to a number, and then signs in by itself', async ({
  page,
}) => {
  await openGallery(page)
  await press(page, '需要登录的操作')
  await press(page, '微信登录')
  await press(card(page, '隐私确认'), '确认')
  await press(system(page), '拒绝')
  await expect(page.getByText('已拒绝授权')).toBeVisible()

  await press(page, '微信登录')
  await press(system(page), '以另一个新账号同意')
  const binding = card(page, '绑定手机号码')
  await fillIn(binding, '13800200005', '123456')
  await press(binding, '绑定手机号码')
  await expect(page.getByText('已登录：黄思敏')).toBeVisible()

  await press(page, '需要登录的操作')
  await expect(page.getByText('会员才能做的事')).toBeVisible()
  await press(page, '退出登录')
  await expect(page.getByText('游客', { exact: true })).toBeVisible()
  await expect(tip(page)).toBeVisible()
})

test('the phone signs its owner in by one tap, and with Apple', async ({ page }) => {
  await openGallery(page)
  await press(page, '登录，留在本页')
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
  await press(card(page, '登录'), '一键登录')
  await press(system(page), '关闭')
  await expect(page.getByText('一键登录失败(30003)：已关闭一键登录授权页')).toBeVisible()
  for (const [method, consent] of [
    ['Apple登录', '同意'],
    ['一键登录', '一键登录'],
  ] as const) {
    await press(card(page, '登录'), method)
    await press(system(page), consent)
    await expect(page.getByText('已登录：周嘉宁')).toBeVisible()
    await press(page, '退出登录')
    await press(page, '登录，留在本页')
  }
})

test('interests and a region come back to the page that asked', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'gallery')
  await press(page, '兴趣爱好')
  await page.getByRole('checkbox', { name: '羽毛球' }).tap()
  await page.getByPlaceholder('输入兴趣名称').fill('帆船运动')
  await page.keyboard.press('Enter')
  await press(page, /创建这个兴趣/)
  await page.getByRole('checkbox', { name: '帆船运动' }).tap()
  await press(page, '返回')
  await expect(page.getByText('羽毛球、帆船运动')).toBeVisible()

  await press(page, '地区信息')
  await press(page, '广东省')
  await press(page, '汕头市')
  await expect(page.getByRole('button', { name: '潮南区' })).toBeVisible()
  await page.goBack()
  await press(page, '深圳市')
  await press(page, '南山区')
  await expect(page.getByText('广东省 深圳市 南山区')).toBeVisible()
})
