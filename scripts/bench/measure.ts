import { gzipSync } from 'node:zlib'
import type { Browser, BrowserContext, CDPSession, Page } from '@playwright/test'

/** What each measurement starts from: a phone that has never opened the app. */
export async function withPhone<T>(
  browser: Browser,
  measure: (page: Page, devtools: CDPSession) => Promise<T>,
  options: Parameters<Browser['newContext']>[0] = {},
): Promise<T> {
  const context: BrowserContext = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    // A refused position is explained in a dialog, which would take the taps.
    permissions: ['geolocation'],
    geolocation: { latitude: 23.1291, longitude: 113.2644 },
    ...options,
  })
  // The day's advertisement would lie over what is measured.
  await context.addInitScript(() => {
    const today = new Date().toLocaleDateString('sv')
    localStorage.setItem('kv:home:advertisement:last-shown-date', JSON.stringify(today))
  })
  try {
    const page = await context.newPage()
    return await measure(page, await context.newCDPSession(page))
  } finally {
    await context.close()
  }
}

/** Opens the app and waits until its first page has come and loads nothing more. */
async function openApp(page: Page, url: string): Promise<void> {
  await page.goto(url)
  await page.locator('#splash').waitFor({ state: 'detached' })
  await page.waitForLoadState('networkidle')
}

/** Opens the app and waits until the code for later has come as well, which would stretch a frame. */
export async function openAndRest(page: Page, url: string): Promise<void> {
  await openApp(page, url)
  await page.waitForTimeout(2500)
}

export function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN
}

/** Compressed bytes of all scripts and styles that an address loads by itself. */
export async function codeSize(page: Page, url: string): Promise<number> {
  // On a busy machine, the code for later would come meanwhile. It waits for lists to rest.
  await page.addInitScript(() => setInterval(() => dispatchEvent(new Event('scroll')), 100))
  await openApp(page, url)
  const loaded = await page.evaluate(() =>
    performance.getEntriesByType('resource').map(({ name }) => name),
  )
  const files = [...new Set(loaded)].filter((file) => /\.(js|css)$/.test(file))
  const bodies = await Promise.all(files.map(async (file) => (await page.request.get(file)).body()))
  return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0)
}

export interface Opening {
  firstContent: number
  largestContent: number
}

/** Milliseconds from opening an address to what the member sees of it, on a slow processor. */
export async function opening(page: Page, devtools: CDPSession, url: string): Promise<Opening> {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await openApp(page, url)
  return page.evaluate(async () => {
    const lastTime = (type: string) =>
      new Promise<number>((resolve) =>
        new PerformanceObserver((list) => resolve(list.getEntries().at(-1)!.startTime)).observe({
          type,
          buffered: true,
        }),
      )
    return {
      firstContent: await lastTime('paint'),
      largestContent: await lastTime('largest-contentful-paint'),
    }
  })
}

/** Milliseconds from each tap on a tab that was not open yet to the frame that shows its page. */
export async function tapsToPaint(page: Page, url: string): Promise<number[]> {
  await openApp(page, url)
  const times: number[] = []
  const tabs = page.getByRole('navigation', { name: '主导航' }).getByRole('button')
  for (let index = 1; index < (await tabs.count()); index++) {
    const painted = await page.evaluateHandle((opened) => {
      let tapped = 0
      addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true })
      const time = new Promise<number>((resolve) => {
        const observer = new MutationObserver(() => {
          if (document.querySelectorAll('[data-route]').length <= opened) return
          observer.disconnect()
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - tapped)))
        })
        observer.observe(document.body, { childList: true, subtree: true })
      })
      return { time }
    }, index)
    await tabs.nth(index).tap()
    times.push(await painted.evaluate(({ time }) => time))
  }
  return times
}

/** Three refreshes of a screen take 50 ms, give or take what the clock rounds. */
const longestFrame = 50.5

interface Internals {
  _connection: {
    toImpl: (page: Page) => { delegate: { _mainFrameSession: { _client: Pick<CDPSession, 'send'> } } }
  }
}

/**
 * For whoever watches the network, the browser copies each picture that is thrown away while it cleans its memory, up
 * to 100 ms at a time. No member's phone does, and the test library watches always.
 */
async function unwatchNetwork(page: Page): Promise<void> {
  const { delegate } = (page as unknown as Internals)._connection.toImpl(page)
  await delegate._mainFrameSession._client.send('Network.disable')
}

/** Counts frames until it is asked how many there were, and how many of them took longer than 50 ms. */
export async function watchFrames(page: Page): Promise<() => Promise<{ long: number; all: number }>> {
  await unwatchNetwork(page)
  const frames = await page.evaluateHandle(() => {
    const times: number[] = []
    const note = (time: number) => {
      times.push(time)
      requestAnimationFrame(note)
    }
    requestAnimationFrame(note)
    return times
  })
  return async () => {
    const times = await frames.jsonValue()
    const lengths = times.slice(1).map((time, index) => time - times[index]!)
    return { long: lengths.filter((length) => length > longestFrame).length, all: lengths.length }
  }
}

/** Bytes that scripts have in use. */
export async function heapInUse(devtools: CDPSession): Promise<number> {
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize
}

/** Bytes in use before and after opening and closing a page so many times. */
export async function heapGrowth(
  page: Page,
  devtools: CDPSession,
  url: string,
  address: string,
  times: number,
): Promise<{ before: number; after: number }> {
  const heap = async () => {
    // Closed pages are held by the answers that they still waited for.
    await page.waitForTimeout(5000)
    return heapInUse(devtools)
  }
  const openAndClose = async () => {
    await page.evaluate((hash) => (window.location.hash = hash), address)
    const opened = page.locator('[data-route]').nth(1)
    await opened.waitFor()
    await page.goBack()
    await opened.waitFor({ state: 'detached' })
  }
  await openApp(page, url)
  const repeat = async (rounds: number) => {
    for (let round = 0; round < rounds; round++) await openAndClose()
  }
  // The first rounds fill what is kept once: loaded code and what the browser compiles of it.
  await repeat(10)
  const before = await heap()
  await repeat(times)
  return { before, after: await heap() }
}
