import { disturb, expect, press, shown, signIn, test } from './app'

const route = 'pages/platform/index'

test('a guest finds an organisation, and signs in to join it', async ({ page }) => {
  const tab = shown(page, route)
  const cards = tab.getByRole('article')
  await page.goto(`/#/${route}`)
  await expect(cards.first()).toContainText('越秀分会')

  await disturb(page, '/commerce/club/list', { code: 500, message: '服务繁忙，请稍后再试' })
  await press(tab, '商会协会')
  await expect(tab.getByText('服务繁忙，请稍后再试')).toBeVisible()
  await expect(cards).toHaveCount(0)
  await press(tab, '重新加载')
  await expect(cards.first()).toContainText('入会条件')

  await press(tab, '分会联盟')
  await tab.getByRole('searchbox').fill('芯片')
  await page.keyboard.press('Enter')
  await expect(cards).toHaveCount(1)
  await press(cards, '加入本会')
  await signIn(page.getByRole('dialog'), '13800200034')
  await expect(shown(page, 'pagesBranch/index/joinBranch')).toBeVisible()
  await expect(page).toHaveURL(/branch_id=\d+/)
})
