import { readFile } from 'node:fs/promises'
import { expect, openAs, press, shown, signIn, test } from './app'

const route = 'pagesUser/card/myCard'

test('a member hands on a card by WeChat, however that turns out', async ({ page }) => {
  await openAs(page, '13800200001', `${route}?id=4`)
  await press(shown(page, route), '发送名片')
  const popup = page.getByRole('dialog', { name: '分享名片' })

  const send = async (outcome: string) => {
    await press(popup, '发送')
    await press(page.getByRole('dialog').filter({ hasText: '分享到微信好友' }), outcome)
  }
  await send('发送失败')
  await expect(page.getByText('发送名片失败，请稍后重试')).toBeVisible()
  await send('取消')
  await expect(popup.getByRole('button', { name: '发送', exact: true })).toBeEnabled()
  await page.evaluate("phone.set({ wechat: 'missing' })")
  await press(popup, '发送')
  await expect(page.getByText('未安装微信，无法分享')).toBeVisible()
  await page.evaluate("phone.set({ wechat: 'installed' })")
  await send('发送')
  await expect(popup).toBeHidden()
})

test('the owner signs in on the own card and saves its picture, sharp enough for a whole screen', async ({ page }) => {
  await page.goto(`/#/${route}?id=Mg==&type=share`)
  await press(shown(page, route), '生成名片')
  await signIn(page.getByRole('dialog', { name: '登录' }), '13800200002')
  const popup = page.getByRole('dialog', { name: '保存名片' })
  const download = page.waitForEvent('download')
  await press(popup, '保存至相册')
  expect((await download).suggestedFilename()).toBe('阿布都热合曼的名片.png')
  const picture = await readFile(await (await download).path())
  // The size stands at the beginning of a PNG.
  expect([picture.readUInt32BE(16), picture.readUInt32BE(20)]).toEqual([1392, 1112])
  await expect(page.getByText('已保存至相册')).toBeVisible()
})
