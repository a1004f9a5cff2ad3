import { expect, openAs, pickFiles, picture, press, profileRead, profileSaved, shown, test } from './app'

const route = 'pagesUser/card/myCard'

test('an owner saves both forms untouched, then one with changes, and keeps all else', async ({ page }) => {
  const asksForMore = { code: 200, data: { need_type_in_info: true } }
  await page.route('**/v2/user/check*', (call) => call.fulfill({ json: asksForMore }))
  const before = await profileRead(page, () => openAs(page, 'zhoujianing', `${route}?fromLogin=true`))
  const needs = page.getByRole('dialog', { name: '名片资料' })
  await expect(needs).toContainText('已选择头像')
  await page.unroute('**/v2/user/check*')
  expect(await profileSaved(page, () => press(needs, '保存资料'))).toEqual(before)
  await expect(needs).toBeHidden()

  const form = page.getByRole('dialog', { name: '编辑名片' })
  const edit = () => press(page, '编辑名片')
  const save = () => press(form, '保存')
  await edit()
  await expect(form.getByRole('textbox', { name: '姓名' })).toHaveValue('周嘉宁')
  expect(await profileSaved(page, save)).toEqual(before)
  await expect(form).toBeHidden()

  await edit()
  await form.getByRole('textbox', { name: '经营范围' }).fill('工业设备联网，省电 30%')
  // A tap beside the form loses nothing.
  await page.touchscreen.tap(100, 20)
  await press(form, /^家乡/)
  const regions = shown(page, 'pagesRegistered/region')
  await expect(regions).toBeVisible()
  await page.reload()
  for (const name of ['四川省', '成都市', '锦江区']) await press(regions, name)
  await expect(form.getByRole('button', { name: /^家乡/ })).toContainText('四川省成都市锦江区')
  const after = await profileSaved(page, save)
  expect(after).toMatchObject({
    ...{ hobbies: before.hobbies, user_educations: before.user_educations },
    ...{ is_show_mobile: before.is_show_mobile, area: '锦江区' },
    company: { ...(before.company as object), scope: '工业设备联网，省电 30%' },
  })
  await expect(shown(page, route)).toContainText('工业设备联网，省电 30%')
  await expect(shown(page, route)).toContainText('家乡：成都市锦江区')
})

test('a new member gives what a card needs, and gets one', async ({ page }) => {
  await openAs(page, '13800200064', `${route}?fromLogin=true`)
  const form = page.getByRole('dialog', { name: '名片资料' })
  await press(form, /^头像/)
  await pickFiles(page, picture('teal'))
  await form.getByPlaceholder('请输入真实名称').fill('陈新')
  await form.getByPlaceholder('请输入公司名称').fill('新程贸易')
  await press(form, '请选择职位')
  await press(form, '总经理')
  await press(form, '请选择公司地址')
  await press(shown(page, 'pages/location/choose'), '确定')
  await press(form, '保存资料')
  await expect(shown(page, route)).toContainText('新程贸易')
  await expect(form).toBeHidden()
})
