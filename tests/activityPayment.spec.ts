import { expect, openAs, press, shown, test } from './app'

test('a member signs up with points for a part of the fee, and pays the rest', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesHome/index/search')
  await page.getByRole('tab', { name: '活动' }).tap()
  await shown(page).getByRole('searchbox').fill('把账本打开')
  await page.keyboard.press('Enter')
  await press(shown(page), '立即报名')

  await shown(page).getByRole('checkbox').tap()
  await press(shown(page), '报名￥198.00')
  const payment = shown(page, 'pagesContacts/index/activity/pay')
  await expect(payment).toContainText('支付剩余时间')
  await press(payment, '确定支付')
  await press(page, '取消')
  await expect(page.getByText('已取消支付')).toBeVisible()
  await press(payment, '确定支付')
  await press(page, '付款')
  await expect(page.getByText('支付成功，报名已生效')).toBeVisible()
  await expect(shown(page, 'pagesContacts/index/activity/activityDetail')).toBeVisible()
  await page.goBack()
  await expect(shown(page, 'pagesHome/index/search').getByRole('button', { name: '已报名', exact: true })).toBeVisible()
})
