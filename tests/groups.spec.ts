import type { Page } from '@playwright/test'
import { anotherPhone, expect, openAs, press, shown, test } from './app'

const inbox = 'pages/message/index'
const chat = 'pagesChat/chat/chat'

test('a member makes a group of two friends, who both see its first message at once', async ({
  browser,
  context,
  page,
}) => {
  const friends = { 阿布都热合曼: 'abudu', 梁伟豪: 'liangweihao' }
  const phones: Page[] = []
  for (const handle of Object.values(friends)) {
    const phone = await anotherPhone({ browser, context })
    await openAs(phone, handle, inbox)
    await expect(shown(phone, inbox).getByRole('button', { name: '周嘉宁' })).toBeVisible()
    phones.push(phone)
  }

  // A tap on a menu that still unfolds is tried again with the page scrolled, which closes the menu.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await openAs(page, 'zhoujianing', inbox)
  await press(shown(page, inbox), '更多操作')
  await press(shown(page, inbox), '创建群聊')
  for (const name of Object.keys(friends)) await shown(page).getByRole('checkbox', { name }).tap()
  await press(page, '立即创建（2）')

  await shown(page, chat).getByRole('textbox').tap()
  await page.keyboard.insertText('周五一起看厂房？')
  await press(shown(page, chat), '发送')
  for (const phone of phones) {
    const row = shown(phone, inbox).getByRole('button', { name: '周五一起看厂房？' })
    await expect(row).toContainText('周嘉宁、阿布都热合曼、梁伟豪')
    await expect(row.getByLabel('1条未读')).toBeVisible()
  }

  await page.goBack()
  const row = shown(page, inbox).getByRole('button', { name: '周五一起看厂房？' })
  await expect(row.locator('.app-avatar')).toHaveCount(3)
})
