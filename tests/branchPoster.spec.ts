import { readFile } from 'node:fs/promises'
import { expect, openAs, press, shown, test } from './app'

test.use({ permissions: ['camera', 'geolocation'] })

test('who scans the poster that a president saved can ask to join the branch', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/mine/index')
  await press(page, '我的分会')
  await press(page, '邀请会员')
  await expect(shown(page, 'pagesBranch/index/branchCode').getByAltText('扫码申请加入分会')).toBeVisible()
  const [, id] = /[?&]id=(\d+)/.exec(page.url())!
  const download = page.waitForEvent('download')
  await press(page, '保存海报')
  expect((await download).suggestedFilename()).toMatch(/分会邀请海报\.jpeg$/)
  const poster = await (await download).path()

  await openAs(page, 'songyutong', 'pages/mine/index')
  await press(page, '扫一扫')
  const chooser = page.waitForEvent('filechooser')
  await press(page, '选择图片')
  await (await chooser).setFiles({ name: 'poster.jpeg', mimeType: 'image/jpeg', buffer: await readFile(poster) })
  await expect(page).toHaveURL(new RegExp(`#/pagesBranch/index/joinBranch\\?branch_id=${id}$`))
})
