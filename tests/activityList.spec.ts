import type { Page } from '@playwright/test'
import { expect, openAs, press, shown, signIn, test } from './app'

const list = 'pagesContacts/index/activity/index'

async function choose(page: Page, row: string, option: string) {
  await press(shown(page), new RegExp(`^${row}`))
  const wheel = page.getByRole('dialog', { name: `选择${row}` })
  await wheel.getByRole('option', { name: option }).tap()
  await press(wheel, '确认')
  await expect(wheel).toBeHidden()
}

test('members find an activity by its region, and everything again once the filter is cleared', async ({ page }) => {
  await openAs(page, 'zhoujianing', list)
  const cards = shown(page).getByRole('article')
  const chosen = shown(page).getByRole('tab', { selected: true })
  await shown(page).getByRole('tab', { name: '进行中' }).tap()
  const elsewhere = cards.filter({ hasText: '创业沙龙' })
  await expect(elsewhere).toBeVisible()
  await press(shown(page), '筛选')
  await choose(page, '所在区域', '广东省')
  await choose(page, '市镇', '广州市')
  await choose(page, '地区', '南沙区')
  await press(shown(page), '确定')
  await expect(cards.filter({ hasText: '走进南沙港' })).toBeVisible()
  await expect(elsewhere).toBeHidden()

  await press(shown(page), '筛选')
  await press(shown(page), '清空')
  await expect(chosen).toHaveText('往期活动')
  await expect(cards.first()).toContainText('已结束')
})

for (const route of [list, 'pagesHome/index/tavlo']) {
  test(`a guest who wants to sign up on ${route} signs in and finds the form`, async ({ page }) => {
    await page.goto(`/#/${route}`)
    await shown(page).getByRole('tab', { name: '进行中' }).tap()
    await shown(page).getByRole('button', { name: '立即报名' }).first().tap()
    await signIn(page.getByRole('dialog', { name: '登录' }), '13800200002')
    await expect(shown(page, 'pagesContacts/index/activity/apply').getByLabel('姓名')).toHaveValue('阿布都热合曼')
  })
}
