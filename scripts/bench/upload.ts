/*
 * Publishes a video through the app's own buttons and samples the page's memory until the post has
 * been added. The page lives in a browser context of its own and is steered by raw protocol
 * messages: send numbers each command and hands back a promise, which the listener settles by that
 * number. Tapping and choosing a file wait with until, which evaluates an expression again and
 * again with 100 ms between tries. Samples are grouped by how many parts have arrived, then summed
 * up by quarter.
 */
import type { Browser } from '@playwright/test'

interface Answer {
  id?: number
  result?: Record<string, unknown>
}

/**
 * A page that the test library doesn't watch: it would keep every body that the page sends, and with them the
 * whole video.
 */
async function openUnwatched(browser: Browser, url: string) {
  const devtools = await browser.newBrowserCDPSession()
  const { browserContextId } = await devtools.send('Target.createBrowserContext')
  const { targetId } = await devtools.send('Target.createTarget', { url, browserContextId })
  const { sessionId } = await devtools.send('Target.attachToTarget', { targetId, flatten: false })
  const waiting = new Map<number, (result: Record<string, unknown>) => void>()
  let lastId = 0
  devtools.on('Target.receivedMessageFromTarget', ({ message }) => {
    // Events carry no id and fall to 0, which no command has, as the first one gets 1.
    const { id = 0, result = {} } = JSON.parse(message) as Answer
    waiting.get(id)?.(result)
    waiting.delete(id)
  })

  function send(method: string, params: object = {}): Promise<Record<string, unknown>> {
    const id = ++lastId
    const message = JSON.stringify({ id, method, params })
    void devtools.send('Target.sendMessageToTarget', { sessionId, message })
    return new Promise((resolve) => waiting.set(id, resolve))
  }

  async function evaluate(expression: string): Promise<unknown> {
    const answer = await send('Runtime.evaluate', { expression, userGesture: true, returnByValue: true })
    return (answer.result as { value?: unknown }).value
  }

  async function until(expression: string, meanwhile?: () => Promise<void>): Promise<void> {
    while (!(await evaluate(expression))) {
      await meanwhile?.()
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
  }

  async function tap(name: string): Promise<void> {
    const isNamed = `({ textContent, ariaLabel }) => [textContent.trim(), ariaLabel].includes('${name}')`
    const button = `[...document.querySelectorAll('button:enabled')].find(${isNamed})`
    // click() answers undefined, so its negation is true and the wait ends after one click.
    // Without a matching enabled button the expression is falsy and is tried again.
    await until(`(button => button && !button.click())(${button})`)
  }

  async function chooseFile(path: string): Promise<void> {
    await until(`document.querySelector('input[type=file]')`)
    const { root } = (await send('DOM.getDocument')) as { root: { nodeId: number } }
    const query = { nodeId: root.nodeId, selector: 'input[type=file]' }
    const { nodeId } = await send('DOM.querySelector', query)
    await send('DOM.setFileInputFiles', { nodeId, files: [path] })
  }

  /** Bytes that the page's scripts hold, buffers among them. */
  async function memory(): Promise<number> {
    // Garbage would otherwise count as held.
    await send('HeapProfiler.collectGarbage')
    const usage = (await send('Runtime.getHeapUsage')) as Record<string, number>
    return usage.usedSize! + usage.backingStorageSize!
  }

  const close = () => devtools.send('Target.disposeBrowserContext', { browserContextId })
  return { send, evaluate, until, tap, chooseFile, memory, close }
}

/** The most memory that is held while each quarter of a large video is sent, in bytes. */
export async function uploadMemory(browser: Browser, url: string, video: string): Promise<number[]> {
  const page = await openUnwatched(browser, `${url}?as=zhoujianing#/gallery/publish`)
  try {
    await page.send('Page.enable')
    // The browser forgets later requests else, and with them the end of the upload.
    await page.evaluate('performance.setResourceTimingBufferSize(5000)')
    // No system dialog opens; chooseFile puts the file into the input instead.
    await page.send('Page.setInterceptFileChooserDialog', { enabled: true })
    for (const name of ['添加', '视频', '从相册选择']) await page.tap(name)
    await page.chooseFile(video)
    await page.until(`document.querySelector('[aria-label*="视频"]')`)
    await page.tap('发布')

    /** By the number of parts that had arrived. */
    const used: number[] = []
    const parts = `performance.getEntriesByType('resource').filter(({ name }) => /partNumber=/.test(name))`
    await page.until(`performance.getEntriesByName(location.origin + '/front/circle/add').length`, async () => {
      const arrived = Number(await page.evaluate(`${parts}.length`))
      // Several samples may fall on one count of parts; the highest stays.
      used[arrived] = Math.max(used[arrived] ?? 0, await page.memory())
    })
    // If 40 parts were counted at most, the list has 41 places and a quarter is 10: counts 0 to 9,
    // 10 to 19, and so on. The last count, 40, is left out.
    const quarter = Math.ceil((used.length - 1) / 4)
    return [0, 1, 2, 3].map((index) => {
      const inQuarter = used.slice(index * quarter, Math.min((index + 1) * quarter, used.length - 1))
      // Counts that no sample fell on are holes in the list and drop out here.
      return Math.max(...inQuarter.filter(Boolean))
    })
  } finally {
    await page.close()
  }
}
