import { expect, openAs, press, shown, test } from './app'

const mine = 'pages/mine/index'

test('a member sees what those who came meanwhile have brought', async ({ page }) => {
  await openAs(page, 'zhoujianing', mine)
  const points = page.getByRole('button', { name: /^Tavlo值\s*\d/ }).locator('strong')
  const before = Number(await points.textContent())
  await press(page, '首页')
  await page.request.post('/front/local/chain', { data: { member: 'zhoujianing', size: 3 } })
  await press(page, '我的')
  await expect(points).toHaveText(String(before + 40))
})

test.describe('without a camera', () => {
  test.use({ permissions: ['camera'] })

  test('codes are read out of pictures and typed texts', async ({ page }) => {
    await openAs(page, 'zhoujianing', mine)
    await press(page, '扫一扫')
    const scanner = page.getByRole('dialog', { name: '扫一扫' })
    await expect(scanner).toContainText('没有可用的相机')
    const code = await page.request.get('/front/local/codes/branch')
    const chooser = page.waitForEvent('filechooser')
    await press(scanner, '选择图片')
    await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer: await code.body() })
    await expect(page).toHaveURL(/#\/pagesBranch\/index\/joinBranch\?branch_id=1$/)

    await page.goBack()
    await press(shown(page, mine), '扫一扫')
    await scanner.getByLabel('二维码内容').fill('https://tavlo.example')
    await press(scanner, '确定')
    await expect(page.getByText('请扫正确的二维码')).toBeVisible()
    await expect(scanner).toBeHidden()
  })
})
