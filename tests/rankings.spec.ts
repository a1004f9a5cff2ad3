import { expect, openAs, press, shown, test } from './app'

test('a member finds their rank again on its board, and looks at who leads', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pages/mine/index')
  const cell = shown(page, 'pages/mine/index').getByRole('button', { name: /年度排名\s*\d+$/ })
  const rank = (await cell.textContent())!.replace(/\D/g, '')
  await cell.tap()
  const board = shown(page, 'pagesUser/wallet/yearRanking')
  await expect(board.locator('footer')).toContainText(new RegExp(`^\\s*${rank}\\s*周嘉宁`))

  const leader = board.getByRole('listitem').first().getByRole('button').first()
  const name = await leader.locator('b').textContent()
  await leader.tap()
  await expect(shown(page, 'pagesHome/index/my')).toContainText(name!)
})

test('a guest changes from one board of the month to the other', async ({ page }) => {
  await page.goto('/#/pagesUser/referrer/referrerRanking')
  const board = shown(page, 'pagesUser/referrer/referrerRanking')
  await expect(board.getByRole('listitem').first()).toContainText(/\d人/)
  await board.getByRole('tab', { name: 'Tavlo值榜单' }).tap()
  await expect(board.getByRole('listitem').first()).not.toContainText(/\d人/)
  await board.getByRole('listitem').last().scrollIntoViewIfNeeded()
  await expect(board.getByRole('tab', { name: '引荐人榜单' })).toBeInViewport()
  await press(board, '年榜')
  await expect(shown(page, 'pagesUser/wallet/yearRanking')).toContainText(/统计时间：\d{4}-\d\d-\d\d 至 /)
})
