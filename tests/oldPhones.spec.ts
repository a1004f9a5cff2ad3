import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from './app'

/** Takes away what phones with iOS 15 or Chromium 100 don't have. */
function growOld(): void {
  const missing: [owner: object, names: string[]][] = [
    [Array.prototype, ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with']],
    [String.prototype, ['at']],
    [Object, ['hasOwn', 'groupBy']],
    [Promise, ['withResolvers']],
    [URL, ['canParse']],
    [AbortSignal, ['any', 'timeout']],
    [CanvasRenderingContext2D.prototype, ['roundRect']],
    [Crypto.prototype, ['randomUUID']],
    [HTMLElement.prototype, ['inert']],
    [Navigator.prototype, ['permissions', 'userActivation']],
    [window, ['structuredClone', 'requestIdleCallback']],
  ]
  for (const [owner, names] of missing) for (const name of names) Reflect.deleteProperty(owner, name)
}

test('people are found around a chosen place on the oldest phones', async ({ page }) => {
  await page.addInitScript(growOld)
  await page.goto('/?as=zhoujianing&phone.location=granted#/pages/connect/index')
  const tab = page.locator('[data-route="pages/connect/index"]')
  await expect(tab.getByRole('button', { name: '何佩珊', exact: true })).toBeVisible()
  await tab.getByRole('button', { name: '查看目的地附近的人脉' }).click()
  await page.getByRole('button', { name: /^丽景广场/ }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(tab.getByRole('article').first()).toContainText('314m')
})

test('no built file holds a pattern that the oldest phones refuse to read', () => {
  const files = readdirSync('dist-local/assets').filter((name) => name.endsWith('.js'))
  const refused = files.filter((name) => /\(\?<[=!]/.test(readFileSync(`dist-local/assets/${name}`, 'utf8')))
  expect(files).not.toEqual([])
  expect(refused).toEqual([])
})
