import { findChromium } from '../scripts/browsers'
import { expect, press, shown, test } from './app'

test.use({
  permissions: ['microphone'],
  launchOptions: { executablePath: findChromium(), args: ['--use-fake-device-for-media-stream'] },
})

test('a question can be spoken, unless the finger slides away', async ({ page }) => {
  const question = '认识做法律的人吗？'
  await page.goto(`/?as=zhoujianing&phone.speech=${encodeURIComponent(question)}#/pagesAi/index/index`)
  await press(page, '同意')
  await press(page, '语音')
  const talk = shown(page).getByRole('button', { name: '按住 说话' })
  const clock = page.getByRole('timer')

  await talk.hover()
  await page.mouse.down()
  await expect(clock).toHaveText('0:01')
  await page.mouse.move(180, 600)
  await expect(page.getByText('松开手指，取消发送')).toBeVisible()
  await page.mouse.up()
  await expect(talk).toBeVisible()

  await talk.hover()
  await page.mouse.down()
  await expect(clock).toHaveText('0:01')
  await page.mouse.up()
  await expect(shown(page).getByText(question)).toHaveCount(1)
  await expect(shown(page).getByText('黄思敏', { exact: true })).toBeVisible()
})
