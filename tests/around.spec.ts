import type { Locator, Page } from '@playwright/test'
import { expect, openAs, press, shown, signIn, test } from './app'

const tab = 'pages/connect/index'
const aroundMember = 'pagesSelfConnect/nearAroundMap/index'
const aroundContact = 'pagesSelfConnect/aroundMap/aroundMap'
const branch = 'pagesBranch/index/branchUserList?id=1'
const list = 'pagesContacts/index/nearContacts/nearContactsList'
const cards = (page: Page) => shown(page).getByRole('article')
const cardOf = (page: Page, name: string) => cards(page).filter({ hasText: name })

test('a member saves somebody from the search, looks around them, and deletes them on that map', async ({ page }) => {
  await openAs(page, 'wujunjie', tab)
  await press(shown(page), '我的人脉')
  await expect(page.getByText('快来创建你自己专属的私域人脉地图')).toBeVisible()
  await press(shown(page), '附近人脉')
  await press(shown(page), '查找公司姓名行业')
  await shown(page).getByRole('searchbox').fill('欧阳倩')
  await page.keyboard.press('Enter')
  await expect(cards(page)).toHaveCount(1)
  await press(cards(page), '存入私脉')
  await expect(cards(page).getByRole('button', { name: '已存私脉' })).toBeVisible()
  await page.goBack()

  await press(shown(page), '我的人脉')
  await press(cardOf(page, '欧阳倩'), '查看周边')
  await expect(shown(page, aroundContact).getByRole('heading', { name: '欧阳倩的周边人脉' })).toBeVisible()
  await press(cards(page), '删除')
  await press(page.getByRole('dialog'), '删除')
  await expect(page.getByText('您的专属人脉地图还空空荡荡的')).toBeVisible()
  await page.goBack()
  await expect(shown(page, tab).getByText('快来创建你自己专属的私域人脉地图')).toBeVisible()
})

test('a guest looks around, and signs in there to walk on from one member to the next', async ({ page }) => {
  await page.goto(`/#/${aroundMember}?longitude=113.264385&latitude=23.129112&name=A%26B%20100%25`)
  await expect(page.getByRole('heading', { name: 'A&B 100%的周边人脉' })).toBeVisible()
  await press(cardOf(page, '欧阳倩'), '查看周边')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
  await expect(shown(page).getByRole('heading', { name: '欧阳倩的周边人脉' })).toBeVisible()
  await press(cardOf(page, '卢嘉敏'), '查看周边')
  await expect(shown(page).getByRole('heading', { name: '卢嘉敏的周边人脉' })).toBeVisible()
  await page.goBack()
  await expect(shown(page).getByRole('heading', { name: '欧阳倩的周边人脉' })).toBeVisible()
  await press(shown(page), '何佩珊')
  await expect(page).toHaveURL(/pagesHome\/index\/my\?id=7&user_type=1/)
})

test('a map takes quick taps as they are meant, and finds the way back to the phone', async ({ page }) => {
  await openAs(page, 'zhoujianing', branch)
  const map = shown(page).getByRole('region', { name: '地图' })
  const middleOf = async (place: Locator) => {
    const { x, width } = (await place.boundingBox())!
    return x + width / 2
  }
  const between = async (one: Locator, other: Locator) => (await middleOf(one)) - (await middleOf(other))
  const [west, east] = ['卢嘉敏', '欧阳倩'].map((name) => map.getByRole('button', { name, exact: true }))
  const pin = map.locator('img[src*="weizhi"]')
  const distance = () => between(east!, west!)
  await expect(east!).toBeVisible()
  const usual = await distance()
  await map.press('ArrowRight')
  await expect.poll(() => between(pin, map)).toBeCloseTo(-80, -1)

  await press(shown(page), '缩小地图')
  await press(shown(page), '缩小地图')
  await expect.poll(distance).toBeCloseTo(usual / 4, -1)

  await press(shown(page), '回到当前位置')
  await expect.poll(distance).toBeCloseTo(usual, -1)
  await expect.poll(() => between(pin, map)).toBeCloseTo(0, -1)

  await east!.dblclick()
  await expect(page).toHaveURL(/pagesHome\/index\/my/)
  await page.goBack()
  await expect(east!).toBeVisible()
  expect(await distance()).toBeCloseTo(usual, -1)
})

test('a filter that was cleared counts from the next search on', async ({ page }) => {
  await openAs(page, 'zhoujianing', list)
  await expect(cards(page)).toHaveCount(10)
  await press(shown(page), '筛选')
  const sheet = page.getByRole('dialog', { name: '筛选' })
  await press(sheet, '粤剧')
  await press(sheet, '确定')
  await expect(cardOf(page, '欧阳倩')).toHaveCount(0)
  const found = await cards(page).count()

  await press(shown(page), '筛选')
  await press(sheet, '清空')
  await page.touchscreen.tap(180, 20)
  await expect(sheet).toBeHidden()
  await expect(cards(page)).toHaveCount(found)
  await shown(page).getByRole('tab', { name: '全部' }).tap()
  await expect(cardOf(page, '欧阳倩')).toBeVisible()
})

test('nobody chooses the place from which they are dragging the map', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesHome/index/addDynamic')
  await press(shown(page), /^所在位置/)
  const confirm = shown(page, 'pages/location/choose').getByRole('button', { name: '确定' })
  await expect(confirm).toBeEnabled()
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: 180, y: 350 })
  await touch('touchMove', { x: 180, y: 250 })
  await expect(confirm).toBeDisabled()
  await touch('touchEnd')
  await expect(confirm).toBeEnabled()
})
