import { readFile } from 'node:fs/promises'
import type { Page } from '@playwright/test'
import jsQR from 'jsqr'
import { expect, openAs, press, shown, test } from './app'

test.use({ permissions: ['camera', 'geolocation'] })

async function savePoster(page: Page, name: string): Promise<Buffer> {
  await expect(shown(page, 'pagesUser/code/myCode').getByRole('img')).toBeVisible()
  const download = page.waitForEvent('download')
  await expect(async () => {
    await press(page, '保存图片')
    await expect(page.getByText('保存成功')).toBeVisible({ timeout: 1000 })
  }).toPass()
  expect((await download).suggestedFilename()).toBe(name)
  return readFile(await (await download).path())
}

/** Reads the code out of a picture, as another phone's camera would. */
async function readCode(page: Page, picture: Buffer): Promise<string | undefined> {
  const { pixels, width, height } = await page.evaluate(async (base64) => {
    const image = Object.assign(new Image(), { src: `data:image/png;base64,${base64}` })
    await image.decode()
    const [width, height] = [image.width / 2, image.height / 2]
    const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    context.drawImage(image, 0, 0, width, height)
    return { pixels: [...context.getImageData(0, 0, width, height).data], width, height }
  }, picture.toString('base64'))
  return jsQR(Uint8ClampedArray.from(pixels), width, height)?.data
}

test('the code on the saved poster invites whoever scans it', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesUser/code/myCode')
  const address = await readCode(page, await savePoster(page, 'Tavlo邀请码.png'))
  expect(address).toContain('/#/pages/index/index?type=share&userId=1')

  await page.evaluate(() => localStorage.clear())
  await page.goto('about:blank')
  const scan = page.waitForResponse((answer) => answer.url().includes('invite/record/scan'))
  await page.goto(address!)
  expect((await scan).ok()).toBe(true)
  await expect(page.getByText('登录').first()).toBeVisible()
})

test('who scans the poster for new friends can ask to be one', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesUser/code/myCode?mode=friend')
  const poster = await savePoster(page, 'Tavlo好友码.png')
  await openAs(page, 'songyutong', 'pagesUser/code/myCode')
  await press(page, '扫一扫')
  const chooser = page.waitForEvent('filechooser')
  await press(page, '选择图片')
  await (await chooser).setFiles({ name: 'poster.png', mimeType: 'image/png', buffer: poster })
  await expect(page).toHaveURL(/#\/pagesContacts\/index\/myFriend\/add\?friend_user_id=1$/)
})
