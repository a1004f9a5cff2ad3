/*
 * Fills the map with people, opens it through the search as a member would, and counts frames
 * during four strokes. Throttling and counting start once the markers are attached, so that
 * loading does not weigh in.
 */
import type { CDPSession, Page } from '@playwright/test'
import { openAndRest, watchFrames } from './measure'

const strokes = [-250, 250, -250, 250]

/** Frames that took longer than 50 ms while a map full of people is dragged about, on a slow processor. */
export async function mapPanning(
  page: Page,
  devtools: CDPSession,
  app: string,
  people: number,
): Promise<{ long: number; all: number }> {
  await page.context().addCookies([{ name: 'world', value: 'crowd', url: app }])
  await page.request.post(`${app}front/local/crowd`, { data: { size: people } })
  await openAndRest(page, `${app}?as=zhoujianing#/pagesContacts/index/nearContacts/usersSearch`)
  await page.getByRole('searchbox').fill('广州')
  await page.getByRole('searchbox').press('Enter')
  await page.getByRole('button', { name: '查看地图' }).click()
  const faces = page.locator('.map-marker')
  await faces.nth(50).waitFor({ state: 'attached' })

  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = await watchFrames(page)
  for (const distance of strokes) {
    // A stroke to the left goes from 320 to 70, one to the right from 55 to 305: both stay on a
    // screen 375 wide.
    await devtools.send('Input.synthesizeScrollGesture', {
      x: distance < 0 ? 320 : 55,
      y: 250,
      xDistance: distance,
      yDistance: distance / 3,
      gestureSourceType: 'touch',
    })
  }
  return frames()
}
