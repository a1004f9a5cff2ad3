import { expect, follow, openAs, pickFiles, picture, press, profileRead, profileSaved, shown, test } from './app'

const route = 'pagesUser/setting/userInfoPageOnlyOne'

test('a member changes some of the profile, and the rest stays as it was', async ({ page }) => {
  const form = shown(page, route)
  await openAs(page, 'zhoujianing')
  await expect(shown(page)).toBeVisible()
  const before = await profileRead(page, () => follow(page, route))

  await form.getByRole('textbox', { name: '经营范围' }).fill('工业设备联网，省电 30%')
  await press(form, /^兴趣爱好/)
  const interests = shown(page, 'pagesRegistered/hobby')
  await interests.getByRole('checkbox', { name: '公益' }).check()
  // What is chosen outlasts the app.
  await page.reload()
  await expect(interests.getByRole('checkbox', { name: '公益' })).toBeChecked()
  await press(interests, '返回')
  await expect(form.getByRole('button', { name: /^兴趣爱好/ })).toContainText('徒步、茶道、创业沙龙、公益')

  await press(form, '添加教育经历')
  const education = shown(page, 'pagesUser/educate/edit')
  await press(education, /^学校/)
  const schools = shown(page, 'pagesUser/educate/schoolList')
  await expect(schools.getByRole('searchbox')).toBeVisible()
  await page.reload()
  await schools.getByRole('searchbox').fill('中山')
  await schools.getByRole('searchbox').press('Enter')
  await press(schools, '中山大学')
  await education.getByRole('textbox', { name: '经历描述' }).fill('成绩前 5%')
  await press(education, '保存')

  await press(form, '返回')
  await press(form.getByRole('dialog'), '继续编辑')
  const after = await profileSaved(page, () => press(form, '保存'))
  expect(after).toEqual({
    ...before,
    company: { ...(before.company as object), scope: '工业设备联网，省电 30%' },
    hobbies: [
      ...(before.hobbies as object[]),
      expect.objectContaining({ tag: expect.objectContaining({ tag_name: '公益' }) }),
    ],
    user_educations: [
      ...(before.user_educations as object[]),
      expect.objectContaining({ school_name: '中山大学', desc: '成绩前 5%' }),
    ],
  })

  await page.reload()
  await press(form, /中山大学/)
  await expect(education.getByRole('textbox', { name: '经历描述' })).toHaveValue('成绩前 5%')

  // The form below has to load first.
  await page.reload()
  await education.getByRole('textbox', { name: '经历描述' }).fill('成绩前 3%')
  await press(education, '保存')
  await expect(form.getByRole('button', { name: /中山大学/ })).toHaveCount(1)
  await expect(form.getByRole('button', { name: /中山大学/ })).toContainText('成绩前 3%')
})

test('a new member gives what publishing asks for, and goes on to publish', async ({ page }) => {
  await openAs(page, '13800200064', 'gallery')
  await press(page, '完善资料')
  const form = page.getByRole('dialog', { name: '完善以下信息即可发布' })
  await press(form, '保存')
  await expect(form.locator('.field-error')).toHaveText('请上传头像')

  await press(form, /^头像/)
  await pickFiles(page, picture('teal'))
  await form.getByPlaceholder('填写真实姓名').fill('陈新')
  await form.getByPlaceholder('请输入公司名称').fill('新程贸易')
  await press(form, '请选择')
  const job = form.getByPlaceholder('请输入', { exact: true })
  await job.fill('首席增长官')
  await job.press('Enter')
  await press(form, /^公司地址/)
  await press(shown(page, 'pages/location/choose'), '确定')
  await press(form, '保存')

  await press(page.getByRole('dialog', { name: '提交完成' }), '发布动态')
  await expect(page.getByText('打开发布页')).toBeVisible()
  await follow(page, route)
  await expect(shown(page, route).getByRole('button', { name: '首席增长官' })).toBeVisible()
})
