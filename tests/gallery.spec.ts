import { expect, test } from './app'

test('shares to WeChat, and tells only of what the member cannot know', async ({ page }) => {
  await page.goto('/#/gallery')
  const specimen = (title: string) =>
    page.getByRole('figure').filter({ has: page.getByText(title, { exact: true }) })
  const share = (place: string) =>
    specimen('分享内容').getByRole('button', { name: place }).click()
  const answer = (text: string) =>
    page.getByRole('dialog').getByRole('button', { name: text, exact: true }).click()
  const last = specimen('分享记录').getByRole('listitem').first()

  await share('微信好友')
  await answer('发送')
  await expect(page.getByText('分享成功')).toBeVisible()
  await expect(last).toContainText('微信好友 · 发送')

  await share('微信好友')
  await answer('发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeVisible()
  await expect(last).toContainText('微信好友 · 发送失败')
  await expect(page.getByText('分享失败，请稍后重试')).toBeHidden()

  await share('朋友圈')
  await answer('取消')
  await expect(last).toContainText('微信朋友圈 · 取消')
  await expect(page.getByRole('status').filter({ hasText: '分享' })).toBeHidden()
})
