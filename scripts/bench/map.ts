import type { CDPSession, Page } from '@playwright/test'
import { openApp } from './measure'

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
  await openApp(page, `${app}#/gallery/people`)
  const faces = page.locator('.map-marker')
  await faces.nth(50).waitFor({ state: 'attached' })

  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = await page.evaluateHandle(() => {
    const times: number[] = []
    const note = (time: number) => {
      times.push(time)
      requestAnimationFrame(note)
    }
    requestAnimationFrame(note)
    return times
  })
  for (const distance of strokes) {
    await devtools.send('Input.synthesizeScrollGesture', {
      x: distance < 0 ? 320 : 55,
      y: 250,
      xDistance: distance,
      yDistance: distance / 3,
      gestureSourceType: 'touch',
    })
  }
  const times = await frames.jsonValue()
  const lengths = times.slice(1).map((time, index) => time - times[index]!)
  return { long: lengths.filter((length) => length > 50).length, all: lengths.length }
}
