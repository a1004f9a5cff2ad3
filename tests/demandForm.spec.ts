import type { Page } from '@playwright/test'
import { expect, openAs, pickFiles, picture, press, shown, test } from './app'

const list = 'pagesContacts/index/demand/demand'
const route = 'pagesContacts/index/demand/add'

async function chooseRegion(page: Page, names: string[]): Promise<void> {
  await press(page, /^所在区域/)
  const sheet = page.getByRole('dialog', { name: '选择所在区域' })
  for (const name of names) await press(sheet, name)
  await press(sheet, '确认')
}

test('a demand is published with its pictures in order, approved, talked about and deleted', async ({ page }) => {
  const title = '找二十把椅子'
  const form = shown(page, route)
  await openAs(page, 'zhoujianing', list)
  await press(shown(page, list), '发布')

  await press(form, /^需求行业/)
  const industries = page.getByRole('dialog', { name: '选择行业' })
  await press(industries, '软件开发')
  await press(industries, '确认')
  await chooseRegion(page, ['广东省', '深圳市', '福田区'])
  await expect(form.getByRole('button', { name: /^所在区域/ })).toContainText('广东省/深圳市/福田区')
  await form.getByLabel('标题').fill(title)
  await form.getByLabel('简介').fill('木头的，坐着不响。')
  await press(form, '找货源')

  await press(form, /添加$/)
  await pickFiles(page, ['red', 'green', 'blue'].map(picture))
  const last = form.getByRole('img', { name: '图片 3' })
  const lastPicture = await last.getAttribute('src')
  await last.dispatchEvent('pointerdown')
  await press(page, '左移')
  await expect(form.getByRole('img', { name: '图片 2' })).toHaveAttribute('src', lastPicture!)

  const sent = page.waitForRequest(/businesses\/add/)
  await press(form, '发布')
  await expect(form.getByText('已发布成功，待平台审核通过后')).toBeVisible()
  const demand = (await sent).postDataJSON() as { imgs: string[] }
  expect(demand).toMatchObject({ title, contacts: '周嘉宁', area: '福田区' })
  const stored = demand.imgs.map((url) => page.request.get(url.replace('https://', '/storage/')))
  const drawings = await Promise.all((await Promise.all(stored)).map((answer) => answer.text()))
  expect(drawings.map((drawing) => /fill="(\w+)"/.exec(drawing)?.[1])).toEqual(['red', 'blue', 'green'])

  await page.request.post('/front/local/demand', { data: { title, decision: 'approve' } })
  await press(form, '确定')
  const card = shown(page, list).getByRole('article').filter({ hasText: title })
  await card.getByRole('heading', { name: title }).tap()

  const detail = shown(page, 'pagesContacts/index/demand/detail')
  await press(detail, '说点什么吧')
  await page.getByRole('dialog', { name: '评论' }).getByRole('textbox').fill('周五前要')
  await press(page, '发送')
  await expect(detail.getByRole('article').filter({ hasText: '周五前要' }).last()).toBeVisible()
  await page.goBack()
  await expect(card).toContainText('周嘉宁：周五前要')

  await card.getByRole('heading', { name: title }).tap()
  await press(detail, '删除商机')
  await press(page.getByRole('dialog', { name: '删除商机' }), '删除')
  await expect(shown(page, list).getByRole('article').first()).toBeVisible()
  await expect(card).toBeHidden()
})
