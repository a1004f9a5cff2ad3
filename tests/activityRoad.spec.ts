import { anotherPhone, expect, openAs, press, shown, test } from './app'

const title = '山里两天，没有信号'
const applications = 'pagesContacts/index/activity/myActivity'

test('a sign-up is paid late, confirmed, and cancelled by the organiser', async ({ page, browser, context }) => {
  const activities = shown(page, 'pagesContacts/index/activity/index')
  await openAs(page, 'zhoujianing', 'pagesContacts/index/activity/index')
  await activities.getByRole('tab', { name: '进行中' }).tap()
  await activities.getByRole('searchbox').fill('山里')
  await page.keyboard.press('Enter')
  await activities.getByRole('article').filter({ hasText: title }).getByRole('button', { name: '立即报名' }).tap()
  await press(shown(page, 'pagesContacts/index/activity/apply'), '报名￥680.00')

  await press(shown(page, 'pagesContacts/index/activity/pay'), '确定支付')
  const payment = page.waitForRequest(/local\/payment/)
  const check = page.waitForResponse(/pay\/check/)
  await press(page, '付款，但到账很慢')
  expect(await (await check).json()).toMatchObject({ data: { pay_status: 'no_pay' } })
  const { order_id } = (await payment).postDataJSON() as { order_id: number }
  await page.request.post('/front/local/payment', { data: { order_id, outcome: 'paid' } })
  const detail = shown(page, 'pagesContacts/index/activity/activityDetail')
  await expect(detail.getByRole('button', { name: '已报名', exact: true })).toBeVisible()
  const id = /id=(\d+)/.exec(page.url())![1]

  await openAs(page, 'zhoujianing', applications)
  const listed = shown(page, applications).getByRole('article').filter({ hasText: title })
  await shown(page).getByRole('tab', { name: '已通过' }).tap()
  await expect(listed).toBeVisible()

  const organiser = await anotherPhone({ browser, context })
  await openAs(organiser, 'zhongxueying', `pagesContacts/index/activity/participant?id=${id}`)
  await press(organiser, '取消周嘉宁的报名')
  await organiser.getByPlaceholder('请输入取消理由').fill('民宿只剩一间房')
  await press(organiser, '确定')
  await expect(organiser.getByText('取消报名成功')).toBeVisible()
  await expect(organiser.getByRole('button', { name: '取消周嘉宁的报名' })).toBeHidden()

  await shown(page).getByRole('tab', { name: '已取消' }).tap()
  await expect(listed).toBeVisible()
})
