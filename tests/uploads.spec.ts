import { writeFile } from 'node:fs/promises'
import { expect, test } from './app'

const megabyte = 1024 * 1024

test('a large video is sent in parts while the member is elsewhere', async ({ page }, info) => {
  test.slow()
  const video = Buffer.alloc(11 * megabyte, 'video')
  const path = info.outputPath('tour.mp4')
  await writeFile(path, video)

  const isKnown = page.waitForResponse(/user\/prove\/detail/)
  await page.goto('/?as=zhoujianing#/gallery')
  await isKnown
  await page.getByRole('button', { name: '发布公司介绍' }).tap()
  const form = page.locator('[data-route="gallery/publish"]')
  await form.getByRole('button', { name: '添加', exact: true }).first().tap()
  await page.getByRole('button', { name: '视频', exact: true }).tap()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从相册选择' }).tap()
  await (await chooser).setFiles(path)
  await expect(form.getByRole('button', { name: /视频/ }).first()).toBeVisible({ timeout: 20_000 })

  const parts: number[] = []
  page.on('request', (request) => {
    if (request.method() === 'PUT') parts.push(Number(/partNumber=(\d+)/.exec(request.url())?.[1]))
  })
  const sent = page.waitForRequest(/circle\/add/)
  await form.getByRole('button', { name: '发布', exact: true }).tap()
  await expect(form).toBeHidden()
  await page.evaluate(() => (location.hash = '#/pages/index/index'))

  const { videos } = (await sent).postDataJSON() as { videos: { url: string; cover: string }[] }
  expect(parts.toSorted()).toEqual([1, 2, 3])
  const stored = await page.request.get(videos[0]!.url.replace('https://', '/storage/'))
  expect((await stored.body()).equals(video)).toBe(true)
  expect(videos[0]!.cover).toContain('video/snapshot')
  await expect(page.getByText('发布完成')).toBeVisible()
})
