import { expect, openAs, press, shown, test } from './app'

test.use({ viewport: { width: 1440, height: 900 }, isMobile: false })

test('on a computer, the app and what lies over it are a column in the middle', async ({ page }) => {
  const edges = () =>
    page.locator('#app *').evaluateAll((elements) => {
      const fixed = elements.filter((element) => getComputedStyle(element).position === 'fixed')
      const boxes = fixed.map((element) => element.getBoundingClientRect()).filter(({ width }) => width)
      return [Math.min(...boxes.map(({ left }) => left)), Math.max(...boxes.map(({ right }) => right))]
    })
  await openAs(page, 'zhoujianing', 'gallery')
  await press(shown(page), '操作菜单')
  await expect(page.getByRole('button', { name: '置顶' })).toBeVisible()
  expect(await edges()).toEqual([336, 1104])
})
