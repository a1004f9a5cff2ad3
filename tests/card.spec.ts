import { anotherPhone, expect, follow, openAs, press, shown, signIn, test } from './app'

for (const route of ['pagesUser/card/myCard', 'pagesUser/card/userDetail']) {
  test(`a guest opens a shared card by ${route}, signs in on it and saves its owner`, async ({ page }) => {
    await page.goto(`/#/${route}?id=NA==&type=share`)
    const card = shown(page, route)
    await expect(card.getByRole('heading', { name: '陈国栋', exact: true })).toBeVisible()
    // His number is for certified members.
    await expect(card).toContainText('用户已隐藏')
    await press(card, '我的人脉')
    await signIn(page.getByRole('dialog', { name: '登录' }), '13800200001')
    await expect(card).toContainText('已存人脉')
    await expect(card).toContainText('13800200004')
  })
}

test('the owner of a card reads what a guest has looked at', async ({ page, browser, context }) => {
  const route = 'pagesUser/card/myCard'
  const visitor = await anotherPhone({ browser, context })
  await visitor.goto(`/#/${route}?id=1`)
  await shown(visitor, route).getByRole('tab', { name: '商品橱窗' }).tap()
  await shown(visitor, route).getByRole('heading', { name: 'ERP 数据对接' }).tap()
  await expect(shown(visitor, 'pagesGoods/goodsDetail')).toBeVisible()

  await openAs(page, 'zhoujianing')
  await follow(page, route)
  await shown(page, route).getByRole('tab', { name: '商机线索' }).tap()
  await press(page, /查看名片 → 浏览商品橱窗 → 打开商品/)
  const visit = page.getByRole('dialog', { name: '访问详情' })
  await expect(visit.getByRole('listitem')).toHaveText([/查看名片/, /浏览商品橱窗/, /打开商品.*ERP 数据对接/])
})
