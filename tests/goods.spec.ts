import { anotherPhone, expect, openAs, press, shown, test } from './app'

const detail = 'pagesGoods/goodsDetail'
const picker = 'pagesGoods/selectFriend'

test('goods reach a friend in the chat, who opens them there', async ({ browser, context, page }) => {
  await openAs(page, 'zhoujianing', `${detail}?id=1`)
  const title = (await shown(page, detail).getByRole('main').getByRole('heading').textContent())!
  await press(page, '分享商品')
  await press(page, 'Tavlo好友')
  const friends = shown(page, picker).getByRole('checkbox')
  await friends.filter({ hasText: '白雪梅' }).tap()
  await friends.filter({ hasText: '蔡丽萍' }).tap()
  await press(page, '移除白雪梅')
  await page.getByRole('searchbox').fill('梁伟豪')
  await page.keyboard.press('Enter')
  await expect(friends).toHaveCount(1)
  await friends.tap()
  await expect(page.getByText('已选 2 人')).toBeVisible()
  await press(page, '确定分享')
  await expect(page.getByText('分享成功')).toBeVisible()
  await expect(shown(page, detail)).toBeVisible()

  const other = await anotherPhone({ browser, context })
  await openAs(other, 'liangweihao', 'pages/message/index')
  await shown(other).getByText('周嘉宁').first().tap()
  await shown(other, 'pagesChat/chat/chat').getByRole('article').last().getByText(title).tap()
  await expect(shown(other, detail).getByRole('heading', { name: title })).toBeVisible()
})
