import type { Locator, Page } from '@playwright/test'
import { disturb, expect, openAs, press, shown, signIn, test } from './app'

const route = 'pages/connect/index'
const tab = (page: Page) => page.locator(`[data-route="${route}"]`)
const overlay = (page: Page) => shown(page, 'pages/connect/modalOverlay')
const segment = (page: Page, name: string) => tab(page).getByRole('button', { name, exact: true, pressed: false })
const cards = (page: Page) => tab(page).getByRole('article')
const face = (page: Page, name: string) => tab(page).getByRole('button', { name, exact: true })
const cardOf = (page: Page, name: string): Locator => cards(page).filter({ hasText: name })

test('a guest sees who is near, and is asked to sign in for more', async ({ page }) => {
  await page.goto(`/#/${route}`)
  await expect(cards(page)).toHaveCount(20)
  await expect(face(page, '欧阳倩')).toBeVisible()

  await press(cardOf(page, '欧阳倩'), '存入私脉')
  const popup = page.getByRole('dialog', { name: '登录' })
  await press(popup, '关闭')
  await segment(page, '我的人脉').tap()
  await signIn(popup, '13800200001')

  await expect(popup).toBeHidden()
  await expect(tab(page).getByText('私脉地图')).toBeVisible()
  await expect(cards(page)).toHaveCount(20)
})

test('a member saves somebody into their book, and deletes them there', async ({ page }) => {
  await openAs(page, 'wujunjie', route)
  const person = cardOf(page, '欧阳倩')
  await press(person, '存入私脉')
  await expect(person.getByRole('button', { name: '已存私脉' })).toBeVisible()

  await segment(page, '我的人脉').tap()
  await expect(cards(page)).toHaveCount(1)
  await press(person, '删除')
  await expect(overlay(page).getByText(/^确定删除【.?欧阳倩.?】人脉数据 \?$/)).toBeVisible()
  await page.goBack()
  await expect(overlay(page)).toHaveCount(0)
  await press(person, '删除')
  await press(overlay(page), '删除')
  await expect(tab(page).getByText('快来创建你自己专属的私域人脉地图')).toBeVisible()

  await segment(page, '附近人脉').tap()
  await expect(person.getByRole('button', { name: '存入私脉' })).toBeVisible()
  await page.reload()
  await expect(cards(page)).toHaveCount(20)
})

test('a chosen place stays until the member goes back to where they are', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  const nearest = cards(page).first()
  await expect(nearest).toContainText('287m')
  await press(tab(page), '查看目的地附近的人脉')
  await press(page, /^丽景广场/)
  await press(page, '确定')
  await expect(nearest).toContainText('314m')

  await press(page, '首页')
  await press(page, '人脉')
  await expect(nearest).toContainText('314m')
  await press(tab(page), '附近人脉 回到当前位置')
  await expect(nearest).toContainText('287m')
})

test('faces on the map open who they show, whatever the list has become', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  await expect(face(page, '何佩珊')).toBeVisible()
  await disturb(page, '/user/map/list', { delay: 60_000 })
  await press(tab(page), '看校友人脉')
  await face(page, '何佩珊').tap()
  await expect(page).toHaveURL(/pagesHome\/index\/my\?id=7&user_type=1/)
})

test('lists that could not be loaded can be tried again', async ({ page }) => {
  await page.goto(`/#/${route}`)
  await expect(cards(page)).toHaveCount(20)
  await disturb(page, '/user/map/list', { code: 500, message: '服务繁忙' })
  await press(tab(page), '看认证人脉')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await press(tab(page), '重新加载')
  await expect(cards(page)).toHaveCount(20)
})

test('a list fills a tall screen by itself', async ({ page }) => {
  await page.setViewportSize({ width: 375, height: 8000 })
  await page.goto(`/#/${route}`)
  await expect(cards(page).nth(30)).toBeVisible()
})

test('the keyboard comes to the map before the people below it', async ({ page }) => {
  await openAs(page, 'zhoujianing', route)
  await expect(face(page, '欧阳倩')).toBeVisible()
  await tab(page).getByRole('button', { name: '全屏地图' }).focus()
  await page.keyboard.press('Tab')
  await expect(tab(page).getByRole('region', { name: '地图' })).toBeFocused()
  await page.keyboard.press('Tab')
  await expect(tab(page).getByRole('button', { name: '附近人脉 回到当前位置' })).toBeFocused()
})
