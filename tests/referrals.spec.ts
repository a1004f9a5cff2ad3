import { anotherPhone, expect, openAs, press, shown, signIn, test } from './app'

const route = 'pagesInvite/myInvite/index'
const inviterId = 3

test('a guest who opens an invitation is seen by the inviter, first as a guest and then as a new member', async ({
  page,
  browser,
  context,
}) => {
  const guest = await anotherPhone({ browser, context })
  const noted = guest.waitForResponse(/invite\/record\/scan/)
  await guest.goto(`/#/pages/index/index?type=share&userId=${inviterId}`)
  await noted

  await page.goto(`/?as=${inviterId}#/${route}`)
  const invitations = shown(page, route)
  const people = invitations.getByRole('listitem')
  await invitations.getByRole('tab', { name: '待注册' }).tap()
  await expect(people).toHaveText(/^游客\w{4}已扫码待注册$/)

  await signIn(guest.getByRole('dialog'), '13911112222')
  await expect(guest.getByRole('dialog')).toBeHidden()
  await invitations.getByRole('tab', { name: '待完善资料' }).tap()
  await press(people.first(), /Tavlo用户/)
  await expect(page).toHaveURL(/pagesHome\/index\/my\?id=\d+&user_type=1/)

  await page.goBack()
  await invitations.getByRole('tab', { name: '待注册' }).tap()
  await expect(invitations.getByText('无邀请好友')).toBeVisible()
})

test('a long name ends within its row', async ({ page }) => {
  const data = [{ id: 1, user: { id: 4, name: '阿布都热合曼·'.repeat(9) } }]
  await page.route(/invite\/registered\/users/, (call) => call.fulfill({ json: { code: 200, data } }))
  await openAs(page, 'zhoujianing', route)
  const row = shown(page, route).getByRole('button', { name: '阿布都热合曼' })
  await expect(row).toBeVisible()
  expect(await row.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})
