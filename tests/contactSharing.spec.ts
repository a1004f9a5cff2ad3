import { anotherPhone, expect, openAs, press, shown, signIn, test } from './app'

const detail = 'pagesSelfConnect/selfDetail/selfDetail'

test('a guest opens the link to a contact, signs in and has it', async ({ page, browser, context }) => {
  const phone = await anotherPhone({ browser, context })
  await openAs(page, 'zhoujianing', 'pages/connect/index')
  await press(page, '我的人脉')
  const card = shown(page).getByRole('article').first()
  await press(card, '分享')
  const popup = page.getByRole('dialog', { name: '分享人脉' })
  await expect(popup.getByRole('button', { name: '重新生成封面' })).toBeVisible()
  await press(popup, '发送')
  const wechat = page.getByRole('dialog').filter({ hasText: '分享到微信好友' })
  const [, name] = /【(.+)】/.exec((await wechat.textContent())!)!
  const [link] = /\/pagesSelfConnect\S+type=share/.exec((await wechat.textContent())!)!
  await press(wechat, '发送')
  await expect(popup).toBeHidden()

  await phone.goto(`/#${link}`)
  await expect(shown(phone, detail).getByRole('heading', { name })).toBeVisible()
  await press(phone, '存入我的私有人脉')
  await signIn(phone.getByRole('dialog', { name: '登录' }), '13800200064')
  await expect(phone.getByRole('button', { name: '已添加' })).toBeDisabled()
  await openAs(phone, '13800200064', 'pagesSelfConnect/selfSearch/selfSearch')
  await expect(shown(phone).getByRole('article')).toContainText(name!)
})

test('a contact that is deleted is gone from the book below', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/connect/index')
  await press(page, '我的人脉')
  const cards = shown(page, 'pages/connect/index').getByRole('article')
  const name = (await cards.first().getByRole('button', { name: /的资料$/ }).getAttribute('aria-label'))!
  await cards.first().getByRole('heading').tap()
  await press(shown(page, detail), '删除')
  await press(page.getByRole('dialog'), '删除')
  await expect(cards.first()).toBeVisible()
  await expect(page.getByRole('button', { name })).toHaveCount(0)
})
