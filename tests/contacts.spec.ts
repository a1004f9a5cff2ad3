import type { Locator, Page } from '@playwright/test'
import { expect, test } from './app'

const address = (member = '') => `/?as=${member}&phone.location=granted#/pages/connect/index`
const tab = (page: Page) => page.locator('[data-route="pages/connect/index"]')
const overlay = (page: Page) => page.locator('[data-route="pages/connect/modalOverlay"]')
const segment = (page: Page, name: string) => tab(page).getByRole('button', { name, exact: true, pressed: false })
const cards = (page: Page) => tab(page).getByRole('article')
const face = (page: Page, name: string) => tab(page).getByRole('button', { name, exact: true })
const cardOf = (page: Page, name: string): Locator => cards(page).filter({ hasText: name })

test('a guest sees who is near, and is asked to sign in for more', async ({ page }) => {
  await page.goto(address())
  await expect(cards(page)).toHaveCount(20)
  await expect(face(page, '欧阳倩')).toBeVisible()

  await cardOf(page, '欧阳倩').getByRole('button', { name: '存入私脉' }).click()
  const signIn = page.getByRole('dialog', { name: '登录' })
  await signIn.getByRole('button', { name: '关闭' }).click()
  await segment(page, '我的人脉').click()
  await signIn.getByRole('button', { name: '使用短信验证码登录' }).click()
  await signIn.getByLabel('手机号').fill('13800200001')
  await signIn.getByLabel('验证码').fill('123456')
  await signIn.getByRole('checkbox').check()
  await signIn.getByRole('button', { name: '登录', exact: true }).click()

  await expect(signIn).toBeHidden()
  await segment(page, '我的人脉').click()
  await expect(tab(page).getByText('私脉地图')).toBeVisible()
  await expect(cards(page)).toHaveCount(20)
})

test('a member saves somebody into their book, and deletes them there', async ({ page }) => {
  await page.goto(address('wujunjie'))
  const person = cardOf(page, '欧阳倩')
  await person.getByRole('button', { name: '存入私脉' }).click()
  await expect(person.getByRole('button', { name: '已存私脉' })).toBeVisible()

  await segment(page, '我的人脉').click()
  await expect(cards(page)).toHaveCount(1)
  await person.getByRole('button', { name: '删除' }).click()
  await expect(overlay(page).getByText(/^确定删除【.?欧阳倩.?】人脉数据 \?$/)).toBeVisible()
  await page.goBack()
  await expect(overlay(page)).toHaveCount(0)
  await person.getByRole('button', { name: '删除' }).click()
  await overlay(page).getByRole('button', { name: '删除' }).click()
  await expect(tab(page).getByText('快来创建你自己专属的私域人脉地图')).toBeVisible()

  await segment(page, '附近人脉').click()
  await expect(person.getByRole('button', { name: '存入私脉' })).toBeVisible()
  await page.reload()
  await expect(cards(page)).toHaveCount(20)
})

test('a chosen place stays until the member goes back to where they are', async ({ page }) => {
  await page.goto(address('zhoujianing'))
  const nearest = cards(page).first()
  await expect(nearest).toContainText('287m')
  await tab(page).getByRole('button', { name: '查看目的地附近的人脉' }).click()
  await page.getByRole('button', { name: /^丽景广场/ }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(nearest).toContainText('314m')

  await page.getByRole('button', { name: '首页' }).click()
  await page.getByRole('button', { name: '人脉', exact: true }).click()
  await expect(nearest).toContainText('314m')
  await tab(page).getByRole('button', { name: '附近人脉 回到当前位置' }).click()
  await expect(nearest).toContainText('287m')
})

test('faces on the map open who they show, whatever the list has become', async ({ page }) => {
  await page.goto(address('zhoujianing'))
  await expect(face(page, '何佩珊')).toBeVisible()
  await page.request.post('/front/local/fail', { data: { path: '/user/map/list', delay: 60_000 } })
  await tab(page).getByRole('button', { name: '看校友人脉' }).click()
  await face(page, '何佩珊').click()
  await expect(page).toHaveURL(/pagesHome\/index\/my\?id=7&user_type=1/)
})

test('lists that could not be loaded can be tried again', async ({ page }) => {
  await page.goto(address())
  await expect(cards(page)).toHaveCount(20)
  await page.request.post('/front/local/fail', { data: { path: '/user/map/list', code: 500, message: '服务繁忙' } })
  await tab(page).getByRole('button', { name: '看认证人脉' }).click()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await tab(page).getByRole('button', { name: '重新加载' }).click()
  await expect(cards(page)).toHaveCount(20)
})

test('a list fills a tall screen by itself', async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 8000 })
  await page.goto(address())
  await expect(cards(page).nth(30)).toBeVisible()
})

test('the keyboard comes to the map before the people below it', async ({ page }) => {
  await page.goto(address('zhoujianing'))
  await expect(face(page, '欧阳倩')).toBeVisible()
  await tab(page).getByRole('button', { name: '全屏地图' }).focus()
  await page.keyboard.press('Tab')
  await expect(tab(page).getByRole('region', { name: '地图' })).toBeFocused()
  await page.keyboard.press('Tab')
  await expect(tab(page).getByRole('button', { name: '附近人脉 回到当前位置' })).toBeFocused()
})
