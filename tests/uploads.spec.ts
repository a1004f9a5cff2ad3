import { writeFile } from 'node:fs/promises'
import { addMedia, expect, follow, openAs, press, shown, test } from './app'

const megabyte = 1024 * 1024

test('a large video is sent in parts while the member is elsewhere', async ({ page }, info) => {
  test.slow()
  const video = Buffer.alloc(11 * megabyte, 'video')
  const path = info.outputPath('tour.mp4')
  await writeFile(path, video)

  const form = shown(page, 'gallery/publish')
  await openAs(page, 'zhoujianing')
  await follow(page, 'gallery/publish')
  await addMedia(page, '视频', path)
  await expect(form.getByRole('button', { name: /视频/ }).first()).toBeVisible()

  const parts: number[] = []
  page.on('request', (request) => {
    if (request.method() === 'PUT') parts.push(Number(/partNumber=(\d+)/.exec(request.url())?.[1]))
  })
  const sent = page.waitForRequest(/circle\/add/)
  await press(form, '发布')
  await expect(form).toBeHidden()
  await press(page, '人脉')

  const { videos } = (await sent).postDataJSON() as { videos: { url: string; cover: string }[] }
  await expect(page.getByText('发布完成')).toBeVisible()
  expect(parts.toSorted()).toEqual([1, 2, 3])
  const stored = await page.request.get(videos[0]!.url.replace('https://', '/storage/'))
  expect((await stored.body()).equals(video)).toBe(true)
  expect(videos[0]!.cover).toContain('video/snapshot')
})
