import type { Page } from '@playwright/test'
import { expect, openAs, press, test } from './app'

const picker = (page: Page) => page.getByRole('dialog', { name: '我的标签' })
/** What the page below was told. */
const answers = (page: Page) => page.getByRole('list', { name: '收到的事件' }).getByText('Result')

async function openPicker(page: Page): Promise<void> {
  await press(page, '标签')
  await expect(picker(page)).toBeVisible()
}

test('members choose, create and delete tags above the page that asked', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'gallery')
  await openPicker(page)
  await press(picker(page), '商会')
  await press(picker(page), '新增标签')
  await page.getByPlaceholder('请输入标签名称').fill('广交会')
  await page.keyboard.press('Enter')
  await expect(picker(page).getByRole('button', { pressed: true })).toHaveText(['客户', '商会', '广交会'])

  await press(picker(page), '删除标签')
  await press(picker(page), /^客户/)
  await press(picker(page), '请选择需要删除的标签后点击删除')
  await press(page.getByRole('dialog', { name: '温馨提示' }), '删除')
  await expect(picker(page).getByRole('button', { name: '客户' })).toBeHidden()

  await press(picker(page), '商会')
  await press(picker(page), '确定')
  await expect(picker(page)).toBeHidden()
  await expect(answers(page)).toHaveText([/"confirmed":true,"items":\[{"id":\d+,"tag_name":"广交会"/])

  await page.reload()
  await openPicker(page)
  await expect(picker(page).getByRole('button', { name: '广交会' })).toBeVisible()
  await expect(picker(page).getByRole('button', { name: '客户' })).toBeHidden()
})

test('the browser’s back button leaves the tags and a tip unconfirmed', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'gallery')
  await openPicker(page)
  await page.goBack()
  await expect(answers(page)).toHaveCount(1)
  await press(page, '提示')
  await expect(page.getByRole('dialog', { name: '移除确认' })).toBeVisible()
  await page.goBack()
  await expect(answers(page)).toHaveText([
    'connect:labelSelectResult {"confirmed":false,"items":[]}',
    'connect:tipDialogResult {"confirmed":false}',
  ])
  await expect(page).toHaveURL(/#\/gallery$/)
})
