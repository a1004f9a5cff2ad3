import { expect, openAs, shown, test } from './app'

const address = `https://www.example.com/${'abcdefgh'.repeat(12)}`

for (const [place, route] of [
  ['one’s own business card', 'pagesUser/card/myCard'],
  ['a business card', 'pagesUser/card/userDetail?id=4'],
  ['a diary', 'pagesHome/index/my?id=4&user_type=1'],
  ['the card of an association', 'pages/platform/index'],
  ['a video', 'pages/video/index?id=391'],
] as const) {
  test(`a long web address stays on the screen on ${place}`, async ({ page }) => {
    await page.route(/\/front\//, async (asked) => {
      const response = await asked.fetch()
      const body = (await response.text()).replace(/"(full_address|address|content)":"[^"]+"/g, `"$1":"${address}"`)
      await asked.fulfill({ response, body })
    })
    await openAs(page, 'zhoujianing', route)
    const texts = shown(page).getByText(address)
    await expect(texts.first()).toBeVisible()
    const ends = await texts.evaluateAll((all) =>
      all.map((text) => text.getBoundingClientRect().left + text.scrollWidth),
    )
    expect(Math.max(...ends)).toBeLessThanOrEqual(375)
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  })
}
