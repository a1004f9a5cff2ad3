import type { CDPSession, Page } from '@playwright/test'
import { heapInUse, openAndRest, watchFrames } from './measure'

const postsOnPage = 20
/** Pixels that a post takes at least. */
const leastHeight = 300

/**
 * Scrolls through so many posts of the home tab with a quick thumb, on a slow processor: how many frames took longer
 * than 50 ms, and how many bytes each post has cost.
 */
export async function feedScrolling(
  page: Page,
  devtools: CDPSession,
  app: string,
  posts: number,
): Promise<{ long: number; all: number; bytes: number }> {
  await openAndRest(page, app)
  const pages = await page.evaluateHandle(() => {
    const count = { read: 0 }
    const note = (list: PerformanceObserverEntryList) => {
      count.read += list.getEntries().filter(({ name }) => name.includes('/circle/list')).length
    }
    new PerformanceObserver(note).observe({ type: 'resource', buffered: true })
    return count
  })
  const countPosts = async () => (await pages.evaluate(({ read }) => read)) * postsOnPage
  const before = await heapInUse(devtools)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = await watchFrames(page)
  let read = await countPosts()
  while (read < posts) {
    // As far as needed at once: between two gestures the browser has nothing to draw, and no frames come.
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 600,
      yDistance: (read - posts) * leastHeight,
      speed: 2500,
      gestureSourceType: 'mouse',
    })
    read = await countPosts()
  }
  const counted = await frames()
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  return { ...counted, bytes: ((await heapInUse(devtools)) - before) / read }
}
