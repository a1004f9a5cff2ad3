import { expect, openAs, press, shown, test } from './app'

test('members find an activity of the platform by its district', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesHome/index/tavlo')
  const list = shown(page)
  const found = list.getByRole('article')
  await expect(found.first()).toContainText('越秀区')
  await press(list, '筛选')
  for (const [row, region] of [['所在区域', '广东省'], ['市镇', '广州市'], ['地区', '天河区']] as const) {
    await press(list, new RegExp(`^${row}`))
    const wheel = page.getByRole('dialog', { name: `选择${row}` })
    await wheel.getByRole('option', { name: region, exact: true }).dispatchEvent('click')
    await press(wheel, '确认')
    await expect(list.getByRole('button', { name: `${row} ${region}` })).toBeVisible()
  }
  await press(list, '确定')
  await expect(found.first()).toContainText('天河区')
  await expect(found.filter({ hasNotText: '天河区' })).toHaveCount(0)
})
