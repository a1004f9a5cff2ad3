import { disturb, expect, follow, openAs, pickFiles, picture, press, shown, test } from './app'

const route = 'pagesContacts/index/userActivity/addActivityDefault'

test('an activity is refused while its author is elsewhere, mended, published and changed', async ({ page }) => {
  const form = shown(page, route)
  const home = shown(page, 'pages/index/index')
  const name = form.getByLabel('活动名称')
  await openAs(page, 'zhoujianing', route)

  await press(form, /^封面/)
  await pickFiles(page, picture('teal'))
  await press(form, '添加')
  await press(page, '添加图片')
  await pickFiles(page, ['red', 'green'].map(picture))
  await name.fill('周末茶会')
  await form.getByLabel('活动简介').fill('一起喝茶，聊聊生意。')
  await form.getByLabel('活动人数').fill('20')
  await press(form, /^活动时间/)
  await press(page.getByRole('dialog', { name: '活动开始时间' }), '确认')
  await press(page.getByRole('dialog', { name: '活动结束时间' }), '确认')
  await press(form, /^报名截止时间/)
  await press(page.getByRole('dialog', { name: '报名截止时间' }), '确认')
  await press(form, /^所在区域/)
  for (const region of [/^广东省/, /^深圳市/, /^福田区/]) await press(shown(page, 'pagesRegistered/region'), region)
  await press(form, /^活动地址/)
  await press(shown(page, 'pages/location/choose'), '确定')
  await expect(form.getByRole('button', { name: /^活动地址/ })).toContainText('广州市')

  await disturb(page, '/activity/user/add', { code: 400, message: '内容包含敏感词' })
  await press(form, '发布')
  const failure = home.getByRole('dialog', { name: '活动发布失败' })
  await expect(failure).toContainText('内容包含敏感词')
  await press(failure, '知道了')
  await press(home, '失败')
  await expect(form.getByRole('alert')).toContainText('内容包含敏感词')
  await expect(form.getByRole('button', { name: /^查看图片/ })).toHaveCount(2)
  await name.fill('周日茶会')
  const sent = page.waitForResponse(/activity\/user\/add/)
  await press(form, '发布')
  await expect(page.getByText('活动发布完成')).toBeVisible()
  const answer = await sent
  expect(answer.request().postDataJSON()).toMatchObject({ title: '周日茶会', area: '福田区', number: '20' })
  const { data } = (await answer.json()) as { data: { id: number } }

  await follow(page, `${route}?id=${data.id}`)
  await expect(name).toHaveValue('周日茶会')
  await press(form, '清空填写内容')
  await press(page.getByRole('dialog', { name: '清空填写内容' }), '清空')
  await expect(name).toHaveValue('')
  await expect(form.getByRole('button', { name: /^所在区域/ })).toContainText('福田区')
})
