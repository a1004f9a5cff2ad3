import { writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import QRCode from 'qrcode'
import { findChromium } from '../scripts/browsers'
import { expect, openAs, press, shown, test } from './app'

/** What the camera sees: a code in the middle of a grey wall, as a video of one uncompressed frame. */
function filmOf(text: string): Buffer {
  const [width, height, pixel] = [640, 480, 6]
  const { modules } = QRCode.create(text)
  const [left, top] = [width, height].map((side) => (side - modules.size * pixel) / 2) as [number, number]
  const light = Buffer.alloc(width * height, 200)
  for (let y = 0; y < modules.size * pixel; y++) {
    for (let x = 0; x < modules.size * pixel; x++) {
      const isDark = modules.get(Math.floor(y / pixel), Math.floor(x / pixel))
      if (isDark) light[Math.floor(top + y) * width + Math.floor(left + x)] = 30
    }
  }
  const head = `YUV4MPEG2 W${width} H${height} F10:1 Ip A1:1 C420jpeg\nFRAME\n`
  return Buffer.concat([Buffer.from(head), light, Buffer.alloc((width * height) / 2, 128)])
}

const film = join(tmpdir(), 'tavlo-friend-code.y4m')
writeFileSync(film, filmOf('{"version":2,"operate_type":"add_friend","data":{"friend_user_id":"66"}}'))

test.use({
  permissions: ['camera'],
  launchOptions: {
    executablePath: findChromium(),
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`],
  },
})

test('the camera reads the code of a member, who can be added then', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/mine/index')
  await press(page, '扫一扫')
  await expect(page).toHaveURL(/#\/pagesContacts\/index\/myFriend\/add\?friend_user_id=66$/)
  await expect(shown(page, 'pagesContacts/index/myFriend/add')).toBeVisible()
  await expect(page.locator('video')).toHaveCount(0)
})
