import { expect, press, shown, signIn, test } from './app'

test('a guest opens a shared card, signs in on it and saves its owner', async ({ page }) => {
  await page.goto('/#/pagesUser/card/myCard?id=NA==&type=share')
  const card = shown(page, 'pagesUser/card/myCard')
  await expect(card.getByRole('heading', { name: '陈国栋', exact: true })).toBeVisible()
  // His number is for certified members.
  await expect(card).toContainText('用户已隐藏')
  await press(card, '我的人脉')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
  await expect(card.getByRole('button', { name: '已存人脉' })).toBeVisible()
  await expect(card).toContainText('13800200004')
})
