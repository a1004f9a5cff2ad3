import type { Page } from '@playwright/test'
import { anotherPhone, expect, openAs, press, shown, test } from './app'

const branch = 'pagesBranch/index/branchDetail?id=1'
const chamber = 'pagesCommerce/index/commerceDetail?id=43'
const cards = (page: Page) => shown(page).getByRole('article')
const openNews = (page: Page) => shown(page).getByRole('tab', { name: '商会协会资讯' }).tap()

test('what a manager pins stands first in the news of a chamber for all', async ({ page, browser, context }) => {
  await openAs(page, 'zhoujianing', chamber)
  await expect(shown(page).getByRole('img', { name: '图片' })).toBeVisible()
  await openNews(page)
  const oldest = (await cards(page).last().locator('p').textContent())!
  await press(cards(page).last(), '置顶')
  await expect(cards(page).first()).toContainText(oldest)

  const reader = await anotherPhone({ browser, context })
  await openAs(reader, 'wujunjie', chamber)
  await openNews(reader)
  await expect(cards(reader).first()).toContainText(oldest)
  await expect(shown(reader).getByRole('button', { name: '置顶' })).toHaveCount(0)
  await cards(reader).first().tap()
  await expect(shown(reader, 'pages/content/detail')).toContainText(oldest)
})

test('a member finds the people of a branch on its map, saves one, takes them out again and greets them', async ({
  page,
}) => {
  await openAs(page, 'wujunjie', branch)
  await press(shown(page), /查看会员地图/)
  await expect(shown(page).getByRole('heading', { name: '【越秀分会】会员地图' })).toBeVisible()
  const member = cards(page).filter({ hasText: '欧阳倩' })
  await press(member, '存入私脉')
  await press(member, '已存私脉')
  await press(page.getByRole('dialog'), '移除')
  await expect(member.getByRole('button', { name: '存入私脉' })).toBeVisible()
  await press(member, '打招呼')
  await expect(shown(page, 'pagesContacts/index/myFriend/add')).toBeVisible()
})
