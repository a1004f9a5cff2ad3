import { expect, pickFiles, picture, press, test } from './app'

test('a refused camera is explained, and the settings allow it', async ({ page }) => {
  await page.goto('/?phone.os=Android#/gallery')
  const purpose = page.getByText('相机权限：用于拍摄照片和视频')

  await press(page, '拍摄一张')
  await expect(purpose).toBeVisible()
  await press(page, '拒绝')
  await expect(purpose).toBeHidden()
  const guide = page.getByRole('dialog', { name: '请开启相机权限' })
  await expect(guide).toHaveCount(1)
  await press(page, '去设置')
  await press(page, '全部允许')
  await expect(guide).toBeHidden()

  const chooser = page.waitForEvent('filechooser')
  await press(page, '拍摄一张')
  expect((await chooser).isMultiple()).toBe(false)
})

test('a picked picture is shown, previewed and saved', async ({ page }) => {
  await page.goto('/#/gallery')
  await press(page, '选择图片')
  await pickFiles(page, picture('red'))

  await press(page, '预览第 1 张')
  const preview = page.locator('.van-image-preview img')
  await expect(preview).toBeVisible()
  await expect.poll(() => preview.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(40)
  await preview.tap()
  await expect(preview).toBeHidden()

  const download = page.waitForEvent('download')
  await press(page, '保存')
  expect((await download).suggestedFilename()).toBe('图片.svg')
})
