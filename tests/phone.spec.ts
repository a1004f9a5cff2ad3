import { expect, test } from './app'

const picture = {
  name: '办公室.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="30" height="20"/>'),
}

test('a refused camera is explained, and the settings allow it', async ({ page }) => {
  await page.goto('/?phone.os=Android#/gallery')
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const purpose = page.getByText('相机权限：用于拍摄照片和视频')

  await press('拍摄一张')
  await expect(purpose).toBeVisible()
  await press('拒绝')
  await expect(purpose).toBeHidden()
  const guide = page.getByRole('dialog', { name: '请开启相机权限' })
  await expect(guide).toHaveCount(1)
  await press('去设置')
  await press('全部允许')
  await expect(guide).toBeHidden()

  const chooser = page.waitForEvent('filechooser')
  await press('拍摄一张')
  expect((await chooser).isMultiple()).toBe(false)
})

test('a picked picture is shown, previewed and saved', async ({ page }) => {
  await page.goto('/#/gallery')
  await page.getByRole('button', { name: '选择图片' }).click()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从相册选择' }).click()
  await (await chooser).setFiles(picture)

  await page.getByRole('button', { name: '预览第 1 张' }).click()
  const preview = page.locator('.van-image-preview img')
  await expect(preview).toBeVisible()
  await expect.poll(() => preview.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(30)
  await preview.tap()
  await expect(preview).toBeHidden()

  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存', exact: true }).click()
  expect((await download).suggestedFilename()).toBe(picture.name)
})
