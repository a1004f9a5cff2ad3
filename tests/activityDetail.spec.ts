import { expect, press, shown, signIn, test } from './app'

const folder = 'pagesContacts/index/activity'

test('a guest who signs up for an activity signs in on the way to the form', async ({ page }) => {
  await page.goto('/')
  await press(page, '活动')
  const list = shown(page, `${folder}/index`)
  await list.getByRole('tab', { name: '进行中' }).tap()
  await list.getByText('跑步部落：江边五公里').tap()
  const detail = shown(page, `${folder}/activityDetail`)
  await expect(detail.getByText('报名条件：无')).toBeVisible()
  await press(detail, '立即报名')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200003')
  await expect(shown(page, `${folder}/apply`)).toBeVisible()
  await page.goBack()
  await expect(detail.getByRole('button', { name: '立即报名' })).toBeVisible()
})
