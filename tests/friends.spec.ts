import type { Locator, Page } from '@playwright/test'
import { anotherPhone, disturb, expect, follow, openAs, press, shown, test } from './app'

const friendList = 'pagesContacts/index/myFriend/friendList'
const row = (page: Page, name: string) => shown(page, friendList).getByRole('article').filter({ hasText: name })

async function swipeLeft(place: Locator): Promise<void> {
  const { x, y } = (await place.boundingBox())!
  const at = (clientX: number) => ({ touches: [{ identifier: 0, clientX, clientY: y }] })
  await place.dispatchEvent('touchstart', at(x + 150))
  await place.dispatchEvent('touchmove', at(x))
  await place.dispatchEvent('touchend', { touches: [] })
}

test('members become friends, talk, and part while the chat is out of order', async ({ browser, context, page }) => {
  const other = await anotherPhone({ browser, context })
  const chat = (phone: Page) => shown(phone, 'pagesChat/chat/chat')
  await openAs(other, 'abudu', 'pagesContacts/index/myFriend/newFriend')
  await expect(shown(other).getByText('暂无好友申请')).toBeVisible()

  await openAs(page, 'liangweihao', friendList)
  await expect(row(page, '周嘉宁')).toBeVisible()
  await follow(page, 'pagesContacts/index/myFriend/add?friend_user_id=2')
  await shown(page).getByLabel('申请留言').fill('茶博会上聊过')
  await press(shown(page), '发送')
  await press(page, '确定')

  await expect(shown(other).getByText('茶博会上聊过')).toBeVisible()
  await press(shown(other), '同意')
  await expect(chat(other).getByRole('article')).toContainText('我已添加您为好友')

  await press(row(page, '阿布都热合曼'), '聊天')
  await expect(chat(page).getByRole('article')).toContainText('我已添加您为好友')
  await chat(page).getByRole('textbox').tap()
  await page.keyboard.insertText('下周一起喝茶')
  await press(chat(page), '发送')
  await expect(chat(other).getByRole('article').last()).toContainText('下周一起喝茶')
  await page.goBack()

  await disturb(page, '/chat/removeFriend', { code: 500 })
  await swipeLeft(row(page, '阿布都热合曼'))
  await shown(page).getByRole('button', { name: '删除' }).first().tap()
  await press(page, '确认删除')
  await expect(row(page, '阿布都热合曼')).toBeHidden()
  await press(shown(page), '好友已删除，聊天列表清理失败，点击重试')
  await expect(shown(page).getByText('点击重试')).toBeHidden()
  await follow(other, friendList)
  await expect(row(other, '周嘉宁')).toBeVisible()
  await expect(row(other, '梁伟豪')).toBeHidden()
})
