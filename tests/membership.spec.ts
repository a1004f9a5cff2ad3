import { expect, openAs, press, shown, test } from './app'

test('a member buys a higher level, and then has it', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesUser/upgrade/upgrade')
  const upgrade = shown(page, 'pagesUser/upgrade/upgrade')
  await upgrade.getByText('钻石会员', { exact: true }).tap()
  await upgrade.getByRole('radio', { name: '钻石会员 · 1年' }).tap()
  await press(upgrade, '购买')
  const payment = shown(page, 'pagesContacts/index/activity/pay')
  await expect(payment).toContainText('2998')
  await press(payment, '确定支付')
  await press(page, '付款')
  await expect(page.getByText('支付成功!')).toBeVisible()

  await upgrade.getByText('银卡会员', { exact: true }).tap()
  await expect(upgrade.getByRole('radio', { name: '银卡会员 · 2年' })).toBeChecked()
  await press(upgrade, '购买')
  await expect(page.getByText('不支持降级操作')).toBeVisible()
  await page.reload()
  await expect(upgrade.getByRole('radio', { name: '钻石会员 · 2年' })).toBeChecked()
})
