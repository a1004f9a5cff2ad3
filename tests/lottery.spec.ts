import { expect, press, shown, signIn, test } from './app'

test('a guest of a prize draw signs in on the way, and gets a code', async ({ page }) => {
  await page.goto('/#/pagesLottery/signIn/index?id=1')
  await press(shown(page), '签到')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200002')
  const dialog = page.getByRole('dialog', { name: '信息确认' })
  await expect(dialog.getByLabel('姓名')).toHaveValue('阿布都热合曼')
  await press(dialog, '签到')
  await expect(page.getByRole('dialog', { name: '签到成功' })).toContainText('001')
  await press(page, '我知道了')
  await expect(shown(page, 'pages/index/index')).toBeVisible()
})
