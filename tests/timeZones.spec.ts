import { expect, follow, openAs, shown, test } from './app'

for (const timezoneId of ['Asia/Tokyo', 'Asia/Urumqi', 'America/New_York']) {
  test.describe(`a phone in ${timezoneId}`, () => {
    test.use({ timezoneId })

    test('gets the newest posts, and the whole half hour to pay', async ({ page }) => {
      const feed = page.waitForRequest(/circle\/list/)
      await openAs(page, 'zhoujianing')
      const asked = new URL((await feed).url()).searchParams.get('request_time')!
      expect(Math.abs(Date.parse(`${asked.replace(' ', 'T')}+08:00`) - Date.now())).toBeLessThan(10 * 60_000)
      await follow(page, 'pagesContacts/index/activity/pay?id=691&type=activity')
      await expect(shown(page).getByText(/支付剩余时间 (30:00|29:\d\d)/)).toBeVisible()
    })
  })
}
