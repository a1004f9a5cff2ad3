import type { Page } from '@playwright/test'
import { disturb, expect, follow, openAs, pickFiles, picture, press, shown, test } from './app'

const route = 'pagesSelfConnect/selfAdd/selfAdd'
const detail = '/user/private/map/detail'
/** The first contact in the book of 周嘉宁. */
const id = '27311190229672'

/** The contact as the server tells it to the form that edits it. */
async function contactRead(page: Page) {
  const answer = page.waitForResponse((response) => response.url().includes(`${detail}/${id}`))
  await follow(page, `${route}?id=${id}`)
  return ((await (await answer).json()) as { data: Record<string, unknown> }).data
}

test('a member reads a contact out of a text, completes it, and has it in the book', async ({ page }) => {
  const form = shown(page, route)
  await openAs(page, 'wujunjie', 'pages/connect/index')
  await follow(page, route)
  await form.getByRole('tab', { name: '粘贴文字' }).tap()
  await form.getByRole('textbox', { name: '联系人信息' }).fill('林志远，广州远航机电设备有限公司，13822001188，销售总监')
  await press(form, 'AI识别')
  await expect(form.getByText('已填入4项，点击下方字段可随时修正。')).toBeVisible()
  await expect(form.getByRole('textbox', { name: '姓名' })).toHaveValue('林志远')

  await press(form, '确认添加')
  await expect(form.locator('.field-error')).toHaveText('请选择详细地址')
  await press(form, /^定位/)
  await press(shown(page, 'pages/location/choose'), '确定')
  await press(form.getByRole('group', { name: '公司环境' }), '添加')
  await pickFiles(page, [picture('teal'), picture('gold')])
  await press(form, '确认添加')

  await expect(page).toHaveURL(/selfSearch\/selfSearch\?contactName=/)
  await press(shown(page), '返回')
  await press(shown(page, 'pages/connect/index'), '我的人脉')
  const card = shown(page).getByRole('article').filter({ hasText: '林志远' })
  await expect(card).toContainText('广州远航机电设备有限公司')
})

test('a card fills the form by its picture, which is also the avatar', async ({ page }) => {
  const form = shown(page, route)
  await openAs(page, 'wujunjie', route)
  await press(form, '选择名片图片上传')
  await pickFiles(page, picture('gold'))
  await expect(form.getByRole('textbox', { name: '联系电话' })).toHaveValue('13822001188')
  await expect(form.getByRole('img', { name: '已选头像' })).toBeVisible()
})

test('an edit changes what the member changed, once the contact could be read', async ({ page }) => {
  const form = shown(page, route)
  await openAs(page, 'zhoujianing', 'pages/connect/index')
  const before = await contactRead(page)
  expect(before).toMatchObject({ pu_tags: [{ tag_name: '客户' }], environment_imgs: [expect.any(String)] })

  await press(form, '联合创始人')
  await press(form, '总经理')
  await form.getByRole('textbox', { name: '笔记' }).fill('喜欢喝茶')
  await page.goBack()
  await press(page, '继续编辑')
  await press(form.getByRole('group', { name: '公司环境' }), /删除/)
  await press(form.getByRole('dialog'), '确定')
  await press(form, /^人脉标签/)
  const tags = form.getByRole('dialog', { name: '我的标签' })
  await press(tags, '删除标签')
  await press(tags, /^供应商/)
  await press(tags, /后点击删除/)
  await press(form.getByRole('dialog', { name: '温馨提示' }), '删除')
  await expect(tags.getByRole('button', { name: /^供应商/ })).toHaveCount(0)
  await press(tags, '取消')
  await press(form, '保存')
  await expect(shown(page, 'pages/connect/index')).toBeVisible()

  await disturb(page, detail, { code: 500, message: '服务繁忙' })
  await follow(page, `${route}?id=${id}`)
  await expect(form.getByText('服务繁忙')).toBeVisible()
  await expect(form.getByRole('button', { name: '保存' })).toHaveCount(0)
  const answer = page.waitForResponse((response) => response.url().includes(detail))
  await press(form, '重新加载')
  const { data } = (await (await answer).json()) as { data: object }
  expect(data).toEqual({
    ...before,
    job_id: 2,
    job_name: '总经理',
    remark: '喜欢喝茶',
    environment_imgs: [],
    share_cover: expect.stringMatching(/^https:/),
    share_cover_version: '009',
  })
})

test('a spreadsheet fills the book, and its faulty rows are counted', async ({ page }) => {
  const form = shown(page, route)
  const rows = ['姓名,地址', '程子航,广东省广州市天河区体育西路1号', ',无名路2号']
  const sheet = { name: '人脉.csv', mimeType: 'text/csv', buffer: Buffer.from(rows.join('\n')) }
  await openAs(page, 'wujunjie', 'pages/connect/index')
  await follow(page, route)
  await form.getByRole('tab', { name: '表格批量导入' }).tap()
  await press(form, '打开批量导入')
  const chooser = page.waitForEvent('filechooser')
  await press(form, '手机端上传表格')
  await (await chooser).setFiles(sheet)
  await expect(form.getByText('导入完成：1条成功，1条失败')).toBeVisible()
  await press(form, '查看结果')
  const card = shown(page, 'pages/connect/index').getByRole('article').filter({ hasText: '程子航' })
  await expect(card).toBeVisible()
})
