import type { CDPSession, Page } from '@playwright/test'
import { openAndRest, watchFrames } from './measure'

/** A quick thumb: pixels in a second. */
const speed = 5000

/**
 * Scrolls up through a conversation with so many loaded messages and back, on a slow processor: how many frames took
 * longer than 50 ms.
 */
export async function chatScrolling(
  page: Page,
  devtools: CDPSession,
  app: string,
  messages: number,
): Promise<{ long: number; all: number }> {
  await openAndRest(page, `${app}#/gallery/chat?total=${messages}&loaded=${messages}`)
  await page.locator('[data-message]').first().waitFor()
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = await watchFrames(page)
  for (const yDistance of [1, 1, 1, 1, -1, -1].map((direction) => direction * 10_000)) {
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 300,
      yDistance,
      speed,
      gestureSourceType: 'mouse',
    })
  }
  const counted = await frames()
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  return counted
}
